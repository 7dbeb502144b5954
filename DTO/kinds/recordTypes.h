#pragma once

#include "DTO/Record.h"

#include <span>

namespace pagemoor {

/// The name of a record class in book files ("Class"), and the class itself.
struct RecordType {
    std::string_view typeName;
    const RecordClass& (*getRecordClass)();
};

/// Returns all record classes.
std::span<const RecordType> getRecordTypes();

/// Returns the record class with this name in book files, or null.
const RecordClass* findRecordClass(std::string_view typeName);
/// Returns the class name that is most similar to the mistyped name `typeName`. Only class `baseClass` and
/// the classes derived from it are considered. Returns an empty text if no name is similar.
std::string_view findSimilarType(std::string_view typeName, const RecordClass& baseClass);
/// Returns the key of `recordClass` that is most similar to the mistyped key `key`, or an empty text.
std::string_view findSimilarKey(std::string_view key, const RecordClass& recordClass);
/// Returns the classes that have this key. Only `baseClass` and the classes derived from it are considered.
/// Classes that inherit the key are left out.
std::vector<const RecordClass*> findClassesWithKey(std::string_view key, const RecordClass& baseClass);
/// Describes the parent record to which records of class `recordClass` belong, for example `"Pieces" of a
/// "Puzzle"`. Returns an empty text if they do not belong to other records.
std::string describeParentRecordFor(const RecordClass& recordClass);
bool anyRecordClassHasKey(std::string_view key);

} // namespace pagemoor
