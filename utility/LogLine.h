#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace kiv::util::log {

/// One plain line in the log of the running program.
void line(std::string_view text);

/// Takes the lines instead of standard error; null gives them back to it.
void setLineSink(std::function<void(const std::string&)> sink);

} // namespace kiv::util::log
