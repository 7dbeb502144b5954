#pragma once

#include "DTO/DTO.h"
#include "utility/Plist.h"

/// Checks for mistakes that book authors often make although the file can be read. Each mistake is logged
/// together with the file, page and item.
namespace pagemoor::bookChecks {

/// Reports a record whose class name is unknown or missing. `key` is the key that contains the record, and
/// accepts records of class `expectedClass`.
void reportUnknownClass(DictionaryNode record, std::string_view type, std::string_view key,
                        const RecordClass& expectedClass);

/// Reports a record that is not of the class `expectedClass`, which its key requires.
void reportWrongClass(const RecordClass& recordClass, std::string_view key, const RecordClass& expectedClass);

/// Reports a key that the class does not have. If `ignoreKeysOfOtherClasses` is true, keys that exist in
/// other classes are not reported, because older dictionaries can contain the keys of two records.
void reportUnknownKey(std::string_view key, const RecordClass& recordClass, bool ignoreKeysOfOtherClasses);

/// The next two functions report parts of the file that are ignored, usually because a tag is missing or was
/// copied by mistake.
void reportIgnoredParts(const DictionaryNode::IgnoredParts& strays);
void reportIgnoredParts(std::string_view key, ArrayNode list);

/// Reports a key that occurs several times in one record.
void reportRepeatedKey(std::string_view key);

/// Reports a value that the field does not accept, for example a word instead of a number, or an unknown
/// language.
void checkValue(const Field& field, PlistNode value);

/// Reports missing or contradictory values of a record.
void checkRecord(const DTO& record, DictionaryNode node);

/// Reports mistakes that can only be found when the whole page is read: references to pages that do not
/// exist, parental gates without a question in one of the `languages`, and texts with a wrong character
/// encoding.
void checkPage(DTO& page, const Strings& languages, int pageCount);

/// Reports items in a language that is missing in the "Language List" of the book, because the reader cannot
/// select this language. The language is then added to `knownLanguages`, so that it is reported only once.
void checkItemLanguages(DTO& page, Strings& knownLanguages);

} // namespace pagemoor::bookChecks
