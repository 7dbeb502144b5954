#pragma once

#include <malloc.h>

namespace desktop {

/// Keeps freed memory in the process, so that the next page can use it for its images. Requesting new memory
/// from the system for every page would be slow. Must be called before other threads are started.
inline void keepFreedMemoryForReuse() {
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

/// Returns all freed memory to the system. Must be called from time to time, because small objects occupy
/// parts of the freed blocks, and the images of later pages then need new blocks.
inline void returnFreedMemory() { malloc_trim(0); }

} // namespace desktop
