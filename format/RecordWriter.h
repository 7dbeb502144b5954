#pragma once

#include "DTO/DTO.h"
#include "format/BookFormat.h"
#include "utility/Plist.h"

namespace pagemoor {

/// Writes records to the dictionaries of a book file.
class RecordWriter {
public:
    explicit RecordWriter(const BookFormat& format) : format(format) {}

    /// Writes the class, name, id and fields of a record, and the records that are saved with it (see
    /// `DTO::getSaveEnabled`).
    void write(const DTO& record, DictionaryNode node) const;
    /// Writes only the fields. Most fields with their default values are omitted.
    void writeFields(const DTO& record, DictionaryNode node) const;

private:
    const BookFormat& format;
};

} // namespace pagemoor
