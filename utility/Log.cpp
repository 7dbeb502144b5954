#include "utility/Log.h"

#include "utility/Clock.h"

#include <ctime>

namespace kiv::util::log {

Log& Log::shared() {
    // Never destroyed: what dies at the end of the program may still have something to say.
    static Log& log = *[] {
        auto* log = new Log;
        log->registry(new ConsoleLog);
        return log;
    }();
    return log;
}

void FileLog::write(LogType, const std::string& text) {
    std::time_t now = Clock::seconds();
    std::tm parts{};
    localtime_r(&now, &parts);
    char time[16];
    std::strftime(time, sizeof time, "%H:%M:%S", &parts);
    file << text << " on " << time << std::endl;
}

} // namespace kiv::util::log
