#pragma once

#include <ctime>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

/// Returns the processor time of the current thread in seconds. The time of other threads is not included,
/// because they decode files or emulate the graphics card.
inline double getProcessorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

/// Returns the physical memory that the process uses, in megabytes. First returns all freed memory to the
/// system, so that it is not included.
inline double getMemoryMegabytes() {
    malloc_trim(0);
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / 1e6;
}
