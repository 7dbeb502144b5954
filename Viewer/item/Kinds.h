#pragma once

#include "DTO/DTO.h"
#include "DTO/book/ErrorContext.h"

namespace pagemoor {

/// Returns the kind of a record, which is the row of the table `kinds` for the class of the record. If the
/// table does not contain this class, returns the row for the nearest base class. If it contains no base
/// class either, logs an error and returns null.
///
/// The first column of the table contains the classes. The rows can have any order:
///
///     constexpr Kind kinds[] = {{&DTOSprite::recordClass, ...}, {&DTOPageItem::recordClass, ...}};
template <class Kind, std::size_t size>
const Kind* findKindForRecord(const Kind (&kinds)[size], const DTO& record) {
    for (const RecordClass* named = &record.getClass(); named; named = named->base)
        for (const Kind& kind : kinds)
            if (&kind.recordClass() == named) return &kind;
    reportUnsupportedRecord(record);
    return nullptr;
}

} // namespace pagemoor
