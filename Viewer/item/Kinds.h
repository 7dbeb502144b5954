#pragma once

#include "DTO/DTO.h"
#include "DTO/book/BookPlace.h"

namespace pagemoor {

/// The line of a table that stands for the class of a record, else for the nearest class that it derives
/// from; null, with a word to the makers of the book, when none does. So lines may stand in any order. A line
/// names its class in `description`:
///
///     constexpr Kind kinds[] = {{&DTOSprite::recordClass, ...}, {&DTOPageItem::recordClass, ...}};
template <class Kind, std::size_t size>
const Kind* findKind(const Kind (&kinds)[size], const DTO& record) {
    for (const RecordClass* named = &record.getClass(); named; named = named->base)
        for (const Kind& kind : kinds)
            if (&kind.description() == named) return &kind;
    complainOfUnplayed(record);
    return nullptr;
}

} // namespace pagemoor
