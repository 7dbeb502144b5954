#include "utility/LogLine.h"

#include <cstdio>

namespace kiv::util::log {

namespace {
std::function<void(const std::string&)> sink;
}

void line(std::string_view text) {
    std::string whole(text);
    if (sink)
        sink(whole);
    else
        std::fputs((whole + "\n").c_str(), stderr);
}

void setLineSink(std::function<void(const std::string&)> taker) { sink = std::move(taker); }

} // namespace kiv::util::log
