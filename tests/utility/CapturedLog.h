#pragma once

#include "utility/Log.h"

/// Collects all log messages while an instance exists. The other log outputs receive no messages during this
/// time.
class CapturedLog : public kiv::util::log::ILog {
public:
    CapturedLog() : previousSinks(kiv::util::log::Log::shared().replaceSinks({this})) {}
    ~CapturedLog() override { kiv::util::log::Log::shared().replaceSinks(std::move(previousSinks)); }
    void write(kiv::util::log::LogType, const std::string& text) override { lines.push_back(text); }

    std::vector<std::string> lines;

private:
    std::vector<kiv::util::log::ILog*> previousSinks;
};
