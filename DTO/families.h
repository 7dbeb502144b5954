#pragma once

#include "DTO/Record.h"

#include <span>

/// The classes of every family, each listed in the file of its family.
namespace pagemoor::families {

struct Entry {
    std::string_view type;
    const RecordClass& (*recordClass)();
};
using Family = std::span<const Entry>;

extern const Family actions, book, games, items, media, motions, physics, store, texts, widgets;

/// The class that a type string of a book file stands for, or null.
const RecordClass* classOfType(std::string_view type);
/// Whether some class has a field of that key.
bool isKey(std::string_view key);

} // namespace pagemoor::families

#define FAMILY_ENTRY(Class) {Class::typeName, &Class::recordClass},

/// `List` is a macro that applies another one to every class.
#define DEFINE_FAMILY(Name, List)                                                                            \
    namespace pagemoor {                                                                                     \
    List(DEFINE_RECORD) static const families::Entry entries[] = {List(FAMILY_ENTRY)};                       \
    constinit const families::Family families::Name{entries};                                                \
    }
