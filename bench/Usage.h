#pragma once

#include <ctime>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

/// Of this thread alone: others decode, and the card may be played by them.
inline double processorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

/// What the program holds, without what it would give back.
inline double residentMegabytes() {
    malloc_trim(0);
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / 1e6;
}
