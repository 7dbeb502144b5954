#pragma once

#include "DTO/Record.h"

#include <span>

namespace pagemoor {

/// The name of a record class in book files ("Class"), and the class itself.
struct RecordType {
    std::string_view type;
    const RecordClass& (*recordClass)();
};

/// Returns all record classes.
std::span<const RecordType> getRecordTypes();

/// Returns the record class with this name in book files, or null.
const RecordClass* findRecordClass(std::string_view type);
/// Returns the name that a book author probably meant by an unknown name. Only class `held` and the classes
/// derived from it are considered. Returns an empty text if no name is similar.
std::string_view findSimilarType(std::string_view type, const RecordClass& held);
/// Returns the key of `recordClass` that a book author probably meant by an unknown key, or an empty text.
std::string_view findSimilarKey(std::string_view key, const RecordClass& recordClass);
/// Returns the name of a class that has this key, or an empty text. The class is `base` or derived from it.
/// If there are several, the class with the fewest fields is chosen.
std::string_view findTypeWithKey(std::string_view key, const RecordClass& base);
/// Returns the place in a book where records of class `part` belong, for example `"Pieces" of a "Puzzle"`.
/// Returns an empty text if they do not belong to other records.
std::string describeOwner(const RecordClass& part);
/// Returns whether any record class has this key.
bool isKnownKey(std::string_view key);

} // namespace pagemoor
