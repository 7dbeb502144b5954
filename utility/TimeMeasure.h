#pragma once

#include <cstdint>
#include <string>

namespace kiv::util::timeMeasure {

class TimeMeasure;

class ITimeMeasure {
public:
    virtual ~ITimeMeasure() = default;
    virtual void write(const TimeMeasure& measure) = 0;
};

/// Measures the processor time from its making to its end, and tells those who registered for it.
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

/// Writes "load -> [12ms]" to the log.
class LogTimeMeasure : public ITimeMeasure {
public:
    void write(const TimeMeasure& measure) override;
};

} // namespace kiv::util::timeMeasure

namespace pagemoor {

/// Writes "load -> [0.012000 s]" to the log.
class CCLogTimeMeasure : public kiv::util::timeMeasure::ITimeMeasure {
public:
    void write(const kiv::util::timeMeasure::TimeMeasure& measure) override;
};

/// Writes "load -> [0.012000 s]" to the log when it ends: the processor time that its block took.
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
