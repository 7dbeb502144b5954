#pragma once

#include "DTO/DTO.h"
#include "format/BookFormat.h"
#include "utility/Plist.h"

namespace pagemoor {

/// Writes records into the dictionaries of a book file.
class RecordWriter {
public:
    explicit RecordWriter(const BookFormat& format) : format(format) {}

    /// The record with its class, name and id, and all that it owns.
    void write(const DTO& record, DictionaryNode node) const;
    /// The fields alone. A field that has its default is not written.
    void writeFields(const DTO& record, DictionaryNode node) const;

private:
    const BookFormat& format;
};

} // namespace pagemoor
