#pragma once

#include <cstdint>
#include <string>

namespace kiv::util::timeMeasure {

class TimeMeasure;

/// A listener for the results of `TimeMeasure`. It must be registered with `TimeMeasure::Registry`.
class ITimeMeasure {
public:
    virtual ~ITimeMeasure() = default;
    virtual void write(const TimeMeasure& measure) = 0;
};

/// Measures the processor time between its construction and its destruction. Passes the result to all
/// registered `ITimeMeasure` objects.
class TimeMeasure {
public:
    explicit TimeMeasure(std::string label);
    ~TimeMeasure();
    TimeMeasure(const TimeMeasure&) = delete;
    TimeMeasure& operator=(const TimeMeasure&) = delete;

    const std::string& getLabel() const { return label; }
    int getMilliseconds() const { return milliseconds; }

    static void Registry(ITimeMeasure* listener);

private:
    std::string label;
    std::int64_t start;
    int milliseconds = 0;
};

/// Writes each result to the log in milliseconds, for example "load -> [12ms]".
class LogTimeMeasure : public ITimeMeasure {
public:
    void write(const TimeMeasure& measure) override;
};

} // namespace kiv::util::timeMeasure

namespace pagemoor {

/// Writes each result to the log in seconds, for example "load -> [0.012000 s]".
class CCLogTimeMeasure : public kiv::util::timeMeasure::ITimeMeasure {
public:
    void write(const kiv::util::timeMeasure::TimeMeasure& measure) override;
};

/// Measures the processor time until the end of the scope. Then writes a line such as "load -> [0.012000 s]"
/// to the log.
class PMTimeMonitor {
public:
    explicit PMTimeMonitor(std::string label);
    ~PMTimeMonitor();
    PMTimeMonitor(const PMTimeMonitor&) = delete;
    PMTimeMonitor& operator=(const PMTimeMonitor&) = delete;

private:
    std::string label;
    std::int64_t start;
};

} // namespace pagemoor
