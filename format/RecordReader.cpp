#include "format/RecordReader.h"

#include "DTO/book/DTOBookPage.h"
#include "DTO/families.h"
#include "DTO/game/DTOSevenDifferencesGame.h"
#include "DTO/game/DTOSevenDifferencesMarker.h"
#include "DTO/item/DTOPageSelector.h"
#include "DTO/item/DTOPageSelectorItem.h"
#include "DTO/util/BookPlace.h"
#include "format/repairs/Repairs.h"
#include "utility/GUID.h"
#include "utility/KIVException.h"
#include "utility/Log.h"

#include <algorithm>
#include <stdexcept>

namespace pagemoor {

using kiv::util::KIVException;
using kiv::util::log::Log;

namespace {

const std::string unknownClass = "Class type not found in dictionary - FactoryDTO";

// No honest book comes near these. Whoever walks the records needs some stack for every level, and where one
// dictionary makes two records, a small file could ask for millions.
constexpr int deepest = 200;
constexpr int most = 200'000;

std::string_view typeOf(DictionaryNode node) {
    constexpr std::string_view keys[] = {"Class", "key", "Type"};
    std::string_view type;
    std::size_t rank = std::size(keys);
    for (const auto& [key, value] : node) {
        for (std::size_t i = 0; i < rank; ++i)
            if (key == keys[i] && value.isString()) type = value.getValue(), rank = i;
        if (rank == 0) break;
    }
    return type;
}

/// "1,5" is 1 and "true" is 0, which surprises people.
void complainOfWords(std::string_view key, std::string_view number) {
    if (key == "Enabled") return; // the switch of text boxes takes words
    if (number.find_first_not_of("0123456789+-.eE; \t\r\n") == number.npos) return;
    Log::WriteError("\"" + std::string(key) + "\" takes a number, and not \"" + std::string(number) + "\"");
}

/// A value of another kind gives nothing.
template <class T>
void complainOfKind(std::string_view key, PlistNode value) {
    constexpr bool isText = std::is_trivially_copyable_v<T> || std::is_same_v<T, std::string>;
    const char* wanted = nullptr;
    if constexpr (std::is_same_v<T, Ptr<DTO>>) {
        // The buttons of an episode picker may stand in a plain array.
        if (!value.isDictionary() && key != "Navigation Items") wanted = "a dictionary";
    } else if constexpr (std::is_same_v<T, Records>) {
        if (!value.isArray()) wanted = "an array of dictionaries";
    } else if (value.isDictionary() || (isText && value.isArray())) {
        wanted = "a text";
    }
    bool isEmpty = value.isString() && value.getValue().empty();
    if (wanted && !isEmpty) Log::WriteError("\"" + std::string(key) + "\" takes " + wanted);
}

} // namespace

Ptr<DTO> RecordReader::create(DictionaryNode node, std::string_view key, DTO* parent,
                              const RecordClass& held) {
    if (!node) return nullptr;
    std::string_view type = typeOf(node);
    bool named = !type.empty();
    if (!named) type = key;
    // Some classes have no name in files: only their field tells them.
    const RecordClass* recordClass = !named && held.type.empty() ? &held : classOf(node, type, key, parent);
    if (!recordClass) return nullptr;
    if (!recordClass->isA(held)) {
        if (named) {
            Log::WriteError("A record of class \"" + recordClass->type + "\" stands where only \"" +
                            held.type + "\" can be");
            return nullptr;
        }
        // The key happens to be the name of another class.
        recordClass = &held;
    }
    Ptr<DTO> record = recordClass->createBlank();
    return read(*record, node, type, parent) ? record : nullptr;
}

const RecordClass* RecordReader::classOf(DictionaryNode node, std::string_view type, std::string_view key,
                                         DTO* parent) {
    if (type.empty()) throw KIVException(unknownClass);
    if (type == "Sprite Anchor Point" && !format.storedMarker) return nullptr;
    if (type == "Sprite" && key == "Markers" && parent && parent->is<DTOSevenDifferencesGame>())
        return &DTOSevenDifferencesMarker::recordClass();
    if (type == "Pages" && !(parent && parent->is<DTOPageSelector>())) {
        // A page that leaves its class to its attributes.
        std::string_view pageType = node.getDictionary("Page Attributes").getNode("Page Type").getValue();
        if (pageType.empty()) return &DTOBookPage::recordClass();
        if (pageType != "Pages")
            if (auto* pageClass = classOf(node, pageType, key, parent)) return pageClass;
    }
    const RecordClass* recordClass = families::classOfType(type);
    if (!recordClass) {
        auto name = node.getNode("Id") ? node.getNode("Id") : node.getNode("Name");
        Log::WriteError(unknownClass + ": \"" + std::string(type) + "\" of \"" +
                        std::string(name.getValue()) + "\"");
    }
    return recordClass;
}

bool RecordReader::read(DTO& record, DictionaryNode node, std::string_view type, DTO* parent, Share share) {
    if (depth == deepest) throw KIVException("Records are nested too deep");
    if (++count > most) throw std::length_error("More records than any book has");
    struct Level {
        RecordReader& reader;
        Share outer;
        ~Level() { --reader.depth, reader.sharing = outer; }
    } level{*this, std::exchange(sharing, share)};
    ++depth;

    const RecordClass& recordClass = record.getClass();
    std::size_t first = found.size();
    std::string id, name;
    std::vector<std::string_view> others; ///< keys that the class does not have
    for (const auto& [key, value] : node) {
        if (key == "Id") values::read(value, id);
        if (key == "Name") values::read(value, name);
        std::size_t before = found.size();
        recordClass.findFields(key, [&, value = value](std::size_t place) {
            found.push_back({place, value});
        });
        if (found.size() == before && key != "Class" && key != "Id" && key != "Name") others.push_back(key);
    }
    if (id.empty()) id = kiv::util::GUID::newUUID();
    record.identify(id, name.empty() ? id : name);
    BookPlace here(record);
    // Records come into the tree in the order of the fields, whatever the order of the file.
    std::stable_sort(found.begin() + std::ptrdiff_t(first), found.end(),
                     [](auto& a, auto& b) { return a.place < b.place; });

    bool moved = false;
    std::size_t next = first, last = found.size();
    const auto& levels = recordClass.getLevels();
    for (std::size_t i = 0; i < levels.size(); ++i) {
        bool own = i + 1 == levels.size();
        std::size_t end = own ? recordClass.getFields().size() : levels[i + 1].firstField;
        const Repairs::Steps* repair = Repairs::of(*levels[i].owner);
        Reading in{*this, node, own ? type : "", own ? parent : nullptr};
        if (repair && repair->before) repair->before(record, in);
        for (; next < last && found[next].place < end; ++next) {
            // Reading a record in the field needs the list too, so the entry is taken out.
            auto [place, value] = found[next];
            bool again = next + 1 < last && found[next + 1].place == place;
            if (!again) readField(record, *recordClass.getFields()[place], value);
        }
        if (repair && repair->after) repair->after(record, in);
        moved = moved || in.moved;
    }
    found.resize(first);
    if (format.current) complainOf(others, recordClass);
    return !moved;
}

/// Old books have keys for a part of a record in the record itself, and some that only repairs still read.
void RecordReader::complainOf(const std::vector<std::string_view>& keys,
                              const RecordClass& recordClass) const {
    for (std::string_view key : keys) {
        if (oldKeys().contains(key)) continue;
        std::string quoted = "\"" + std::string(key) + "\"";
        if (!families::isKey(key))
            Log::WriteError(quoted + " is no key that anybody reads");
        else if (sharing == Share::No)
            Log::WriteError(quoted + " is no key of \"" + recordClass.type + "\"");
    }
}

std::set<std::string, std::less<>>& RecordReader::oldKeys() {
    static std::set<std::string, std::less<>> keys{"Type", "key"};
    return keys;
}

void RecordReader::readField(DTO& record, const Field& field, PlistNode value) {
    auto make = [&](DictionaryNode node) {
        Ptr<DTO> made = create(node, field.key, &record, field.held());
        if (made) made->setParentDTO(&record);
        return made;
    };
    auto readValue = [&]<class T>(const Slot<T>& slot) {
        T& target = record.*slot.member;
        if (format.current && sharing != Share::Part) complainOfKind<T>(field.key, value);
        if constexpr (std::is_same_v<T, Ptr<DTO>>) {
            target = make(value.dictionary());
        } else if constexpr (std::is_same_v<T, Records>) {
            for (PlistNode element : value.array())
                attempt(field.key, [&] {
                    // Held at once: the records that follow may look at the list.
                    if (Ptr<DTO> made = make(element.dictionary())) target.push_back(made);
                });
        } else {
            values::read(value, target);
            constexpr bool isText = std::is_same_v<T, std::string> || std::is_same_v<T, Strings>;
            if (!isText && !std::is_same_v<T, BodyType>) complainOfWords(field.key, value.getValue());
        }
    };
    attempt(field.key, [&] { std::visit(readValue, field.slot); });
}

void RecordReader::attempt(std::string_view key, const std::function<void()>& step) {
    try {
        step();
    } catch (const KIVException& error) {
        Log::WriteError("\"" + std::string(key) + "\": " + error.what());
    }
}

} // namespace pagemoor
