#pragma once

#include "utility/LogLine.h"

#include <fstream>
#include <utility>
#include <vector>

namespace kiv::util::log {

enum LogType { LogInfo = 0, LogWarning = 1, LogError = 2 };

/// Where the entries of a log go.
class ILog {
public:
    virtual ~ILog() = default;
    virtual void write(LogType type, const std::string& text) = 0;
    /// For what the reader should see too, where a sink can show it.
    virtual void writeWithMessage(LogType type, const std::string& text) { write(type, text); }
};

/// The lines of the running program.
class ConsoleLog : public ILog {
public:
    void write(LogType, const std::string& text) override { line(text); }
};

/// Adds its lines to a file, each with the time of day.
class FileLog : public ILog {
public:
    explicit FileLog(const std::string& path) : file(path, std::ios::app) {}
    void write(LogType type, const std::string& text) override;

private:
    std::ofstream file;
};

/// Hands every entry to its sinks, the first that came first. It does not own them. The program's own log
/// begins with the console. Replies, passwords and people's addresses stay out of it.
class Log {
public:
    static Log& shared();

    static void Registry(ILog* sink) { shared().registry(sink); }
    static void Write(LogType type, const std::string& text) { shared().write(type, text); }
    static void WriteInfo(const std::string& text) { Write(LogInfo, text); }
    static void WriteWithMessage(LogType type, const std::string& text) {
        shared().writeWithMessage(type, text);
    }
    static void WriteInfoWithMessage(const std::string& text) { WriteWithMessage(LogInfo, text); }

    void registry(ILog* sink) { sinks.push_back(sink); }
    void write(LogType type, const std::string& text) {
        for (ILog* sink : sinks) sink->write(type, text);
    }
    void writeWithMessage(LogType type, const std::string& text) {
        for (ILog* sink : sinks) sink->writeWithMessage(type, text);
    }

private:
    std::vector<ILog*> sinks;
};

} // namespace kiv::util::log
