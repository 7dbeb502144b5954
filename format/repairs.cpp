/*
 * Looks up a `Repair` by the address of the `RecordClass`, not by its contents, and gives null for
 * a class without an entry.
 */
#include "format/repairs.h"

#include <unordered_map>

namespace pagemoor {

namespace {

const std::unordered_map<const RecordClass*, Repair>& repairs() {
    static const std::unordered_map<const RecordClass*, Repair> table;
    return table;
}

} // namespace

const Repair* repairOf(const RecordClass& recordClass) {
    auto found = repairs().find(&recordClass);
    return found == repairs().end() ? nullptr : &found->second;
}

} // namespace pagemoor
