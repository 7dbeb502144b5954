#pragma once

#include "DTO/DTO.h"
#include "format/BookFormat.h"
#include "format/Values.h"
#include "utility/Plist.h"

#include <functional>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Makes records from the dictionaries of a book file.
class RecordReader {
public:
    explicit RecordReader(const BookFormat& format) : format(format) {}

    /// Makes the record that a dictionary holds. Its class is what the dictionary names, else what `key`
    /// names: the key under which the dictionary stands. A record that does not fit into a field of class
    /// `held` is left out, with a line in the log, and so is one of a class that nobody knows. Throws
    /// `KIVException` when nothing names the class.
    Ptr<DTO> create(DictionaryNode node, std::string_view key, DTO* parent, const RecordClass& held);
    template <class T>
    Ptr<T> create(DictionaryNode node, std::string_view key = "", DTO* parent = nullptr) {
        return static_cast<T*>(create(node, key, parent, T::recordClass()).get());
    }

    /// Makes a second record from the dictionary of one: older books put the keys of both into it. Those that
    /// every `Kept` has belong to the first alone.
    template <class T, class Kept = DTO>
    Ptr<T> createPart(DictionaryNode node, DTO* whole) {
        Ptr<DTO> record = T::recordClass().createBlank();
        read(*record, node, "", whole, &Kept::recordClass());
        if (node) part = &T::recordClass();
        return static_cast<T*>(record.get());
    }

    /// Reads what stands under a key. When it makes no sense, only that is lost, with a line in the log.
    static void attempt(std::string_view key, const std::function<void()>& step);

    /// Must be called for each key that a repair reads. Otherwise the key is reported as unknown if the class
    /// of the record does not have it.
    void markAsRead(std::string_view key) { std::erase(*unknownKeys, key); }

    const BookFormat& format;

private:
    const RecordClass* classOf(DictionaryNode node, std::string_view type, std::string_view key, DTO* parent,
                               const RecordClass& held);
    /// Answers whether the record shall stand where it was read.
    bool read(DTO& record, DictionaryNode node, std::string_view type, DTO* parent,
              const RecordClass* kept = nullptr);
    void readField(DTO& record, const Field& field, PlistNode value);

    /// A value that belongs into a field. The list serves all records that are being read, one after another.
    struct Found {
        std::size_t place;
        PlistNode value;
    };
    std::vector<Found> found;

    // --- Of the record that is being read
    bool isPart = false;               ///< made from the dictionary of another one
    const RecordClass* part = nullptr; ///< what else was made from its dictionary
    /// The keys in its dictionary that neither its class has nor a repair has read.
    std::vector<std::string_view>* unknownKeys = nullptr;
    int depth = 0;
    int parts = 0; ///< how many of those around it are such parts: what they hold is read a second time

    int repeated = 0; ///< how many records were read so by now
};

} // namespace pagemoor
