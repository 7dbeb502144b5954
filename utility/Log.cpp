#include "utility/Log.h"

#include "utility/Clock.h"

#include <ctime>
#include <iostream>

namespace kiv::util::log {

Log& Log::shared() {
    // The log is never destroyed, because destructors at the end of the program may still write to it.
    static Log& log = *new Log({new ConsoleLog});
    return log;
}

void ConsoleLog::write(LogType, const std::string& text) { std::cerr << text << std::endl; }

void FileLog::write(LogType, const std::string& text) {
    std::time_t now = Clock::secondsSince1970();
    std::tm parts{};
    localtime_r(&now, &parts);
    char time[16];
    std::strftime(time, sizeof time, "%H:%M:%S", &parts);
    file << text << " on " << time << std::endl;
}

} // namespace kiv::util::log
