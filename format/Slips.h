#pragma once

#include "DTO/DTO.h"
#include "utility/Plist.h"

/// What makers of books easily get wrong, though the file can be read. Each is told in the log, at its place.
namespace pagemoor::slips {

/// No class has the name that a record gives, or it gives none. Under its key a record of class `held`
/// stands.
void unknownClass(DictionaryNode record, std::string_view type, std::string_view key,
                  const RecordClass& held);

/// A class that cannot stand there.
void otherClass(const RecordClass& recordClass, std::string_view key, const RecordClass& held);

/// A class does not have the key. It may be one that another record reads from the same dictionary.
void key(std::string_view key, const RecordClass& recordClass, bool mayBelongElsewhere);

/// What nobody reads, mostly because tags were forgotten or copied along.
void strays(const DictionaryNode::Strays& strays);
void strays(std::string_view key, ArrayNode list);

/// It stands in one record more than once.
void repeatedKey(std::string_view key);

/// A value of another kind than the field, a word for a number, no colour, no language.
void value(const Field& field, PlistNode value);

/// Names and files that do not go together.
void record(const DTO& record, DictionaryNode node);

/// What leads to pages that the book does not have, what its readers are not asked in their language, and
/// letters of another code page.
void page(DTO& page, const Strings& languages, int pageCount);

/// Items in a language that the book does not list, so that nobody is greeted in it. Tells of each language
/// once.
void languages(DTO& page, Strings& listed);

} // namespace pagemoor::slips
