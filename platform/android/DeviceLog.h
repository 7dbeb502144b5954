#pragma once

#include "utility/Log.h"

#include <string>
#include <string_view>

namespace pagemoor {

enum class LogPriority { Debug = 'D', Info = 'I', Error = 'E' };

/// A line as the device's own log has them: with a priority, and the tag of the file that writes it.
inline void deviceLog(LogPriority priority, std::string_view tag, std::string_view text) {
    using namespace kiv::util::log;
    Log::Write(priority == LogPriority::Error ? LogError : LogInfo,
               std::string(1, char(priority)) + '/' + std::string(tag) + ": " + std::string(text));
}

/// On a phone standard error leads nowhere: from now on the log goes to that of the system too, if it has
/// one.
void joinSystemLog();

} // namespace pagemoor
