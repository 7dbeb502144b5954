#pragma once

#include <map>
#include <string>

namespace pagemoor {

/// Reports the screens that the reader opens. On this platform, only `RecordScreen` has an effect.
class GoogleAnalytics {
public:
    static void RecordScreen(const std::string& name);
    static void InitTracking() {}
    static void InitTimingMeasurement() {}
    static void RecordTimingMeasurement(const std::string& /*category*/, const std::string& /*name*/) {}
    static void RecordTransaction() {}
    static void Close() {}
};

/// Reports named events on other platforms. On this platform, the functions have no effect.
class FlurryAnalytics {
public:
    static void logEvent(const std::string& /*name*/, bool /*timed*/) {}
    static void logEvent(const std::string& /*name*/,
                         const std::map<std::string, std::string>& /*parameters*/, bool /*timed*/) {}
};

} // namespace pagemoor
