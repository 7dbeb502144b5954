#pragma once

#include "utility/Log.h"

#include <string_view>

namespace kiv::util::log {

inline void line(std::string_view text) { Log::WriteInfo(std::string(text)); }

} // namespace kiv::util::log
