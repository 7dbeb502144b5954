#pragma once

#include "DTO/Record.h"

#include <span>

namespace pagemoor {

/// A class of records, with the type string that stands for it in a book file.
struct RecordType {
    std::string_view type;
    const RecordClass& (*recordClass)();
};

/// All there are.
std::span<const RecordType> recordTypes();

/// The class that a type string of a book file stands for, or null.
const RecordClass* classOfType(std::string_view type);
/// The type string that was probably meant by one that no class has, where a record of class `held` stands.
/// Empty when none is near.
std::string_view nearestType(std::string_view type, const RecordClass& held);
/// The same for a key that the class does not have.
std::string_view nearestKey(std::string_view key, const RecordClass& recordClass);
/// Of the kinds of a class the plainest that has the key, or an empty text.
std::string_view typeWithKey(std::string_view key, const RecordClass& base);
/// Where a record belongs that is a part of another one, as `"Pieces" of a "Puzzle"`, or an empty text.
std::string ownerOf(const RecordClass& part);
/// Whether some class has a field of that key.
bool isKey(std::string_view key);

} // namespace pagemoor
