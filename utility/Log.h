#pragma once

#include <fstream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace kiv::util::log {

enum LogType { LogInfo = 0, LogWarning = 1, LogError = 2 };

/// Where lines of the log go.
class ILog {
public:
    virtual ~ILog() = default;
    virtual void write(LogType type, const std::string& text) = 0;
    /// For what the reader should see too, where a sink can show it.
    virtual void writeWithMessage(LogType type, const std::string& text) { write(type, text); }
};

/// The standard error output: the standard output belongs to what the program answers.
class ConsoleLog : public ILog {
public:
    void write(LogType type, const std::string& text) override;
};

/// Adds its lines to a file, each with the time of day.
class FileLog : public ILog {
public:
    explicit FileLog(const std::string& path) : file(path, std::ios::app) {}
    void write(LogType type, const std::string& text) override;

private:
    std::ofstream file;
};

/// Hands every line to all of its sinks, which it does not own. The program has one log, and that one begins
/// with the console. Texts are never used as formats. Replies, passwords and addresses of people stay out.
class Log {
public:
    static Log& shared();

    static void Registry(ILog* sink) { shared().registry(sink); }
    static void Write(LogType type, const std::string& text) { shared().write(type, text); }
    static void WriteInfo(const std::string& text) { Write(LogInfo, text); }
    static void WriteError(const std::string& text) { Write(LogError, text); }
    static void WriteWithMessage(LogType type, const std::string& text) {
        shared().writeWithMessage(type, text);
    }
    static void WriteInfoWithMessage(const std::string& text) { WriteWithMessage(LogInfo, text); }

    /// Whether somebody reads it who can mend a book. On a phone nobody does, so what the makers of a book
    /// got wrong, and what costs time to find, is not looked for there.
    static inline bool isForMakers = true;

    explicit Log(std::vector<ILog*> sinks = {}) : sinks(std::move(sinks)) {}

    void registry(ILog* sink) { sinks.push_back(sink); }
    void write(LogType type, const std::string& text) {
        for (ILog* sink : sinks) sink->write(type, text);
    }
    void writeWithMessage(LogType type, const std::string& text) {
        for (ILog* sink : sinks) sink->writeWithMessage(type, text);
    }
    /// Answers the sinks that were there before, to be put back later.
    std::vector<ILog*> replaceSinks(std::vector<ILog*> others) {
        return std::exchange(sinks, std::move(others));
    }

private:
    std::vector<ILog*> sinks;
};

/// How messages show what others wrote. As an object it is preferred to the standard's function of that name.
inline constexpr auto quoted = [](std::string_view text) { return '"' + std::string(text) + '"'; };

} // namespace kiv::util::log
