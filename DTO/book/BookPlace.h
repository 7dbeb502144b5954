#pragma once

#include "utility/Log.h"

#include <set>

namespace pagemoor {

class DTO;

/// Where in the book the program is at work, for as long as this lives: in a file that is being read, or with
/// a record that is being read or played. Errors that are written meanwhile begin with that place.
class BookPlace {
public:
    explicit BookPlace(const std::string& file) : BookPlace(&file, nullptr) {}
    explicit BookPlace(std::string&& file) = delete; // it would be gone when an error asks
    explicit BookPlace(const DTO& record) : BookPlace(nullptr, &record) {}
    ~BookPlace() { innermost = outer; }
    BookPlace(const BookPlace&) = delete;
    BookPlace& operator=(const BookPlace&) = delete;

    /// As `/books/fox/pages/3.plist, page "forest", item "fox"`; empty outside of every book.
    static std::string describe();

private:
    BookPlace(const std::string* file, const DTO* record)
        : file(file), record(record), outer(std::exchange(innermost, this)) {}

    static thread_local const BookPlace* innermost;
    const std::string* file;
    const DTO* record;
    const BookPlace* outer;
};

/// Tells of a record that was read, and that nothing on a page is made from.
void complainOfUnplayed(const DTO& record);
/// Tells of a value that is none of those which its key takes.
void complainOfValue(std::string_view key, const std::vector<std::string>& known, std::string_view value);
/// Tells of an index that none of so many things has.
void complainOfIndex(const std::string& thing, int index, std::size_t count);

/// What the makers of a book should mend. It stands between the log and its sinks, and tells an error that
/// has a place in the book only once, however many frames ask in vain.
class BookLog : public kiv::util::log::ILog {
public:
    /// From the first call on all that goes to the program's log passes here.
    static BookLog& shared();
    void write(kiv::util::log::LogType type, const std::string& text) override;
    /// What was told since the last call.
    std::vector<std::string> takeComplaints() { return std::exchange(complaints, {}); }

private:
    std::vector<kiv::util::log::ILog*> sinks;
    std::set<std::string> known;
    std::vector<std::string> complaints;
};

} // namespace pagemoor
