#pragma once

#include <map>
#include <string>

namespace pagemoor {

/// Which screens were seen. Only that reaches the Java side; the rest is for other platforms.
class GoogleAnalytics {
public:
    static void RecordScreen(const std::string& name);
    static void InitTracking() {}
    static void InitTimingMeasurement() {}
    static void RecordTimingMeasurement(const std::string& /*category*/, const std::string& /*name*/) {}
    static void RecordTransaction() {}
    static void Close() {}
};

/// Named events, for platforms that collect them.
class FlurryAnalytics {
public:
    static void logEvent(const std::string& /*name*/, bool /*timed*/) {}
    static void logEvent(const std::string& /*name*/,
                         const std::map<std::string, std::string>& /*parameters*/, bool /*timed*/) {}
};

} // namespace pagemoor
