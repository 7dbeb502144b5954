#pragma once

#include "utility/Log.h"

#include <set>

namespace pagemoor {

class DTO;

/// The location in the book that the program currently works on: a file that is being read, or a record that
/// is being read or shown. While an instance exists, the errors in the log begin with this location.
/// Instances may be nested.
class ErrorContext {
public:
    explicit ErrorContext(const std::string& file) : ErrorContext(&file, nullptr) {}
    // Temporary texts are not allowed, because the file name must exist as long as this object.
    explicit ErrorContext(std::string&& file) = delete;
    explicit ErrorContext(const DTO& record) : ErrorContext(nullptr, &record) {}
    ~ErrorContext() { innermost = outer; }
    ErrorContext(const ErrorContext&) = delete;
    ErrorContext& operator=(const ErrorContext&) = delete;

    /// Returns the current location, for example `/books/fox/pages/3.plist, page "forest", item "fox"`.
    /// If a record has no "Id" and no "Name", its line in the file is returned instead, for example
    /// `item in line 27`. Returns an empty text if no instance exists.
    static std::string describe();

private:
    ErrorContext(const std::string* file, const DTO* record)
        : file(file), record(record), outer(std::exchange(innermost, this)) {}

    static thread_local const ErrorContext* innermost;
    const std::string* file;
    const DTO* record;
    const ErrorContext* outer;
};

/// Logs that a record has no effect, because the program creates nothing from records of its class.
void reportUnsupportedRecord(const DTO& record);
/// Logs that a key does not accept a value. `acceptedValues` lists the accepted values. Call this function
/// while an `ErrorContext` exists for the record, otherwise the message does not name the item.
void reportInvalidValue(std::string_view key, const std::vector<std::string>& acceptedValues,
                        std::string_view value);
/// Logs that an index is not valid. `elementName` is the name of the elements in the message, for example
/// "page", and `count` is their number.
void reportInvalidIndex(const std::string& elementName, int index, std::size_t count);

/// The log for book authors. It adds the file, page and item to each error, and sends the error to the sinks
/// of the program's log. An error with such a location is logged only once, even if it occurs in every frame.
class BookErrorLog : public kiv::util::log::ILog {
public:
    /// Returns the only instance. The first call inserts it between the program's log and the sinks of that
    /// log, so that all messages pass through this instance.
    static BookErrorLog& shared();
    void write(kiv::util::log::LogType type, const std::string& text) override;
    /// Returns the messages about mistakes in the book that were logged since the last call.
    std::vector<std::string> takeNewErrors() { return std::exchange(newErrors, {}); }

private:
    std::vector<kiv::util::log::ILog*> sinks;
    std::set<std::string> reportedErrors;
    std::vector<std::string> newErrors;
};

} // namespace pagemoor
