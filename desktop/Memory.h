#pragma once

#include <malloc.h>

namespace desktop {

/// Fresh memory takes longer than all pixels of a page, so what one page leaves serves the next, whichever
/// thread had it. To be called before there are other threads.
inline void reuseMemory() {
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

} // namespace desktop
