#pragma once

#include "utility/Log.h"

#include <string>
#include <string_view>

namespace pagemoor {

enum class LogPriority { Debug = 'D', Info = 'I', Error = 'E' };

/// Writes a line such as "E/libPMCamera: text" to the log. The letter is the priority, and `tag` is the name
/// of the module that writes the line.
inline void writeDeviceLog(LogPriority priority, std::string_view tag, std::string_view text) {
    using namespace kiv::util::log;
    Log::Write(priority == LogPriority::Error ? LogError : LogInfo,
               std::string(1, char(priority)) + '/' + std::string(tag) + ": " + std::string(text));
}

/// Logs a warning that a part of the Java side is missing or cannot be used. The line begins with "D/", like
/// the debug messages on phones.
inline void writeJavaWarning(std::string_view tag, std::string_view text) {
    using namespace kiv::util::log;
    Log::Write(LogWarning, "D/" + std::string(tag) + ": " + std::string(text));
}

/// Also sends all log messages of the program to the log of the operating system. This is necessary on
/// phones, because they do not show the standard error output. On other systems, the function has no effect.
void enableSystemLog();

} // namespace pagemoor
