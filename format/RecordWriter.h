#pragma once

#include "DTO/DTO.h"
#include "format/BookFormat.h"
#include "utility/Plist.h"

namespace pagemoor {

/// Writes records to the dictionaries of a book file.
class RecordWriter {
public:
    explicit RecordWriter(const BookFormat& format) : format(format) {}

    /// Writes the class, name, id and fields of a record, and all records that it owns.
    void write(const DTO& record, DictionaryNode node) const;
    /// Writes only the fields. A field with its default value is omitted.
    void writeFields(const DTO& record, DictionaryNode node) const;

private:
    const BookFormat& format;
};

} // namespace pagemoor
