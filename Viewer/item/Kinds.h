#pragma once

#include "DTO/DTO.h"
#include "DTO/book/ErrorContext.h"

namespace pagemoor {

/// Finds the row for a record in a table of classes. If the table has no row for the class of the record,
/// returns the row for the nearest base class. If there is none either, logs an error and returns null. The
/// rows can have any order. The first column of the table contains the classes:
///
///     constexpr Kind kinds[] = {{&DTOSprite::recordClass, ...}, {&DTOPageItem::recordClass, ...}};
template <class Kind, std::size_t size>
const Kind* findKind(const Kind (&kinds)[size], const DTO& record) {
    for (const RecordClass* named = &record.getClass(); named; named = named->base)
        for (const Kind& kind : kinds)
            if (&kind.description() == named) return &kind;
    reportUnsupportedRecord(record);
    return nullptr;
}

} // namespace pagemoor
