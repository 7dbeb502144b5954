/*
 * Puts the current place in the book in front of error messages. Living BookPlace objects form a
 * chain that starts at the innermost one, so they must end in the reverse order of their creation.
 * For each error, BookLog::write asks describe() to walk that chain outwards, drops a line it has
 * told before, and passes the others to the sinks it took over from the program's log.
 */
#include "DTO/book/BookPlace.h"

#include "DTO/action/DTOAction.h"
#include "DTO/book/DTOFontDefinition.h"
#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOPageItem.h"
#include "DTO/text/DTOTextWord.h"

namespace pagemoor {

using namespace kiv::util::log;

// Each thread has its own chain, so an error never names a place where another thread is at work.
thread_local const BookPlace* BookPlace::innermost = nullptr;

std::string BookPlace::describe() {
    const DTO *action = nullptr, *item = nullptr, *font = nullptr;
    const DTOPage* page = nullptr;
    std::string text;
    // The search ends at the first file name, which comes from a place or from the page found.
    for (auto* place = innermost; place && text.empty(); place = place->outer) {
        if (place->file) text = *place->file;
        // While a file is read, its records do not know yet what they belong to.
        for (auto* record = page ? nullptr : place->record; record; record = record->getParentDTO()) {
            // The innermost match wins. Once an item is found, an action further out is no longer
            // of interest.
            if (!action && !item && record->is<DTOAction>()) action = record;
            // Makers know the words by their text.
            if (!item && record->is<DTOPageItem>() && !record->is<DTOTextWord>()) item = record;
            if (!font && record->is<DTOFontDefinition>()) font = record;
            if (record->is<DTOPage>()) page = static_cast<const DTOPage*>(record);
        }
        if (page && text.empty()) text = page->getFile();
    }
    auto add = [&](const char* kind, const DTO* record) {
        if (!record) return;
        // Ids that a tool made up say nothing to people.
        auto isPlain = [](const std::string& name) { return !name.starts_with('{'); };
        // The name stands in for a made-up id. If both begin with "{", the record is left out.
        const std::string& name = isPlain(record->getId()) ? record->getId() : record->getName();
        if (isPlain(name)) text += (text.empty() ? "" : ", ") + std::string(kind) + " \"" + name + "\"";
    };
    add("font", font);
    add("page", page);
    add("item", item);
    add("action", action);
    return text;
}

void complainOfUnplayed(const DTO& record) {
    // Must live until the error is written, because the log looks up the place during that call.
    BookPlace place(record);
    Log::WriteError("\"" + record.getType() + "\" is read, but never played");
}

void complainOfValue(std::string_view key, const std::vector<std::string>& known, std::string_view value) {
    std::string text = "\"" + std::string(key) + "\" takes ";
    for (const auto& one : known) text += one + ", ";
    Log::WriteError(text + "and not \"" + std::string(value) + "\"");
}

void complainOfIndex(const std::string& thing, int index, std::size_t count) {
    // With 3 things, index 5 gives "the last one is 2". Zero needs its own text, as count - 1
    // would wrap around to a huge number.
    Log::WriteError("There is no " + thing + " " + std::to_string(index) +
                    (count == 0 ? ": there are none" : ": the last one is " + std::to_string(count - 1)));
}

BookLog& BookLog::shared() {
    // Never destroyed, like the log itself.
    static BookLog& log = *[] {
        auto* log = new BookLog;
        // The log now has this object as its only sink; the former sinks are kept to receive the
        // lines from here.
        log->sinks = Log::shared().replaceSinks({log});
        return log;
    }();
    return log;
}

void BookLog::write(LogType type, const std::string& text) {
    std::string line = text;
    if (std::string place = type == LogError ? BookPlace::describe() : ""; !place.empty()) {
        // What is wrong with a file as a whole names it already.
        if (text.find(place) == text.npos) line = place + ": " + text;
        // The place is part of the key, so the same error at another item is still told. Errors
        // without a place are repeated and not collected.
        if (!known.insert(line).second) return;
        complaints.push_back(line);
    }
    for (ILog* sink : sinks) sink->write(type, line);
}

} // namespace pagemoor
