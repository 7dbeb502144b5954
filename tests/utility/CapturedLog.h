#pragma once

#include "utility/LogLine.h"

#include <vector>

/// Keeps the lines of the program's log while it lives, instead of showing them.
struct CapturedLog {
    CapturedLog() {
        kiv::util::log::setLineSink([this](const std::string& line) { lines.push_back(line); });
    }
    ~CapturedLog() { kiv::util::log::setLineSink(nullptr); }
    CapturedLog(const CapturedLog&) = delete;
    CapturedLog& operator=(const CapturedLog&) = delete;

    std::vector<std::string> lines;
};
