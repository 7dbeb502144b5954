#pragma once

#include "utility/Log.h"

/// Keeps what is written to the program's log while it lives, in place of its other sinks.
class CapturedLog : public kiv::util::log::ILog {
public:
    CapturedLog() : others(kiv::util::log::Log::shared().replaceSinks({this})) {}
    ~CapturedLog() override { kiv::util::log::Log::shared().replaceSinks(std::move(others)); }
    void write(kiv::util::log::LogType, const std::string& text) override { lines.push_back(text); }

    std::vector<std::string> lines;

private:
    std::vector<kiv::util::log::ILog*> others;
};
