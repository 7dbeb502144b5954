#pragma once

#include <ctime>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

/// Returns the processor time of the current thread in seconds. Other threads are not counted, because they
/// decode files or emulate the graphics card.
inline double getProcessorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

/// Returns the physical memory that the process uses, in megabytes. Freed memory is returned to the system
/// first, so it is not counted.
inline double getMemoryMegabytes() {
    malloc_trim(0);
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / 1e6;
}
