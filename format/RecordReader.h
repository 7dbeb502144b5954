#pragma once

#include "DTO/DTO.h"
#include "format/BookFormat.h"
#include "format/Values.h"
#include "utility/Plist.h"

#include <string_view>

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

    /// Makes a record of a given class, whatever the dictionary calls itself.
    template <class T>
    Ptr<T> createAs(DictionaryNode node, DTO* parent = nullptr) {
        Ptr<DTO> record = T::recordClass().createBlank();
        return read(*record, node, "", parent) ? static_cast<T*>(record.get()) : nullptr;
    }

    const BookFormat& format;

private:
    const RecordClass* classOf(DictionaryNode node, std::string_view type, std::string_view key, DTO* parent);
    /// Answers whether the record shall stand where it was read.
    bool read(DTO& record, DictionaryNode node, std::string_view type, DTO* parent);
    void readField(DTO& record, const Field& field, PlistNode value);

    int depth = 0;
};

} // namespace pagemoor
