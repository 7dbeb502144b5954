#pragma once

#include "format/RecordReader.h"

/// What older programs wrote otherwise, or what a record needs beyond its fields.
namespace pagemoor {

/// A record on its way in.
struct Reading {
    RecordReader& reader;
    DictionaryNode node;
    /// What the file calls the class, and the record that the new one is made for. Known to the class itself,
    /// not to its bases.
    std::string_view type;
    DTO* parent;
    /// The record has found another place than the one where it was read.
    bool moved = false;

    /// A value that no field holds any more.
    template <class T>
    T value(std::string_view key, T missing = {}) const {
        values::read(node.getNode(key), missing);
        return missing;
    }
};

struct Repair {
    void (*before)(DTO& record, Reading& in) = nullptr;
    void (*after)(DTO& record, Reading& in) = nullptr;
};

/// What a class does before and after its own fields are read, or null.
const Repair* repairOf(const RecordClass& recordClass);

} // namespace pagemoor
