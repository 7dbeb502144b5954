#pragma once

#include <fstream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace kiv::util::log {

enum LogType { LogInfo = 0, LogWarning = 1, LogError = 2 };

/// A destination for the lines of the log, for example the console or a file.
class ILog {
public:
    virtual ~ILog() = default;
    virtual void write(LogType type, const std::string& text) = 0;
    /// Called for messages that the reader should also see on the screen. By default, they are only written
    /// to the log.
    virtual void writeWithMessage(LogType type, const std::string& text) { write(type, text); }
};

/// Writes to the standard error output, because the standard output is reserved for the results of the
/// program.
class ConsoleLog : public ILog {
public:
    void write(LogType type, const std::string& text) override;
};

/// Appends each line to a file, together with the time of day.
class FileLog : public ILog {
public:
    explicit FileLog(const std::string& path) : file(path, std::ios::app) {}
    void write(LogType type, const std::string& text) override;

private:
    std::ofstream file;
};

/// Writes every line to all registered sinks, which are `ILog` objects that the log does not own. The program
/// has one shared log, which writes to the console at first. Texts are never used as format strings. Server
/// replies, passwords and personal data must not be logged.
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

    /// Whether book authors can read the log. On phones this is false, and slow checks for mistakes in books
    /// are skipped.
    static inline bool isReadByBookAuthors = true;

    explicit Log(std::vector<ILog*> sinks = {}) : sinks(std::move(sinks)) {}

    void registry(ILog* sink) { sinks.push_back(sink); }
    void write(LogType type, const std::string& text) {
        for (ILog* sink : sinks) sink->write(type, text);
    }
    void writeWithMessage(LogType type, const std::string& text) {
        for (ILog* sink : sinks) sink->writeWithMessage(type, text);
    }
    /// Replaces all sinks. Returns the previous sinks, so that they can be restored later.
    std::vector<ILog*> replaceSinks(std::vector<ILog*> newSinks) {
        return std::exchange(sinks, std::move(newSinks));
    }

private:
    std::vector<ILog*> sinks;
};

/// Puts a text in quotes, for use in messages. This is an object instead of a function, otherwise the
/// compiler might choose `std::quoted`.
inline constexpr auto quoted = [](std::string_view text) { return '"' + std::string(text) + '"'; };

} // namespace kiv::util::log
