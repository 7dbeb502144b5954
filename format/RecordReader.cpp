#include "format/RecordReader.h"

#include "DTO/book/DTOBookPage.h"
#include "DTO/book/DTOProduct.h"
#include "DTO/book/ErrorContext.h"
#include "DTO/game/DTOSevenDifferencesGame.h"
#include "DTO/game/DTOSevenDifferencesMarker.h"
#include "DTO/kinds/recordTypes.h"
#include "DTO/media/DTOPageSelector.h"
#include "format/BookChecks.h"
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

// Limits that no real book reaches. `maxDepth` exists because functions that process nested records need
// stack memory for each level. `maxRepeatedRecords` exists because two records are created from some
// dictionaries. If such dictionaries are nested, the number of records doubles at each level, so a small file
// could create millions of records.
constexpr int maxDepth = 200;
constexpr int maxRepeatedRecords = 200'000;

/// Keys that every record may have. In older books, "Type" and "key" contain the class name.
constexpr std::string_view keysOfAll[] = {"Class", "Id", "Name", "Type", "key"};

std::string_view getTypeName(DictionaryNode node) {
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

} // namespace

Ptr<DTO> RecordReader::create(DictionaryNode node, std::string_view key, DTO* parent,
                              const RecordClass& expectedClass) {
    if (!node) return nullptr;
    std::string_view type = getTypeName(node);
    bool named = !type.empty();
    if (!named) type = key;
    // Some record classes have no name in book files. If the class name is missing, such a record gets the
    // class that its key requires.
    const RecordClass* recordClass = !named && expectedClass.type.empty()
                                         ? &expectedClass
                                         : findClassFor(node, type, key, parent, expectedClass);
    if (!recordClass) return nullptr;
    if (!recordClass->isA(expectedClass)) {
        // Some tools have saved the key of the record as its class name. A different class may have this name
        // by chance. The record then gets the class `expectedClass`.
        if (named && recordClass != findRecordClass(key)) {
            bookChecks::reportWrongClass(*recordClass, key, expectedClass);
            return nullptr;
        }
        recordClass = &expectedClass;
    }
    Ptr<DTO> record = recordClass->createBlank();
    return read(*record, node, type, parent) ? record : nullptr;
}

const RecordClass* RecordReader::findClassFor(DictionaryNode node, std::string_view type,
                                              std::string_view key, DTO* parent,
                                              const RecordClass& expectedClass) {
    if (type.empty()) throw KIVException("a record has no \"Class\"");
    if (type == "Sprite Anchor Point" && !format.readsAnchorMarkers) {
        if (format.createsAnchorMarkers)
            Log::WriteInfo("Class type not found in dictionary - FactoryDTO: " + std::string(type));
        return nullptr;
    }
    if (type == "Sprite" && key == "Markers" && parent && parent->is<DTOSevenDifferencesGame>())
        return &DTOSevenDifferencesMarker::recordClass();
    if (type == "Pages" && !(parent && parent->is<DTOPageSelector>())) {
        // The class name "Pages" is used for several page classes. The "Page Type" in the attributes of the
        // page then contains the actual class.
        std::string_view pageType = node.getDictionary("Page Attributes").getNode("Page Type").getValue();
        if (pageType.empty()) return &DTOBookPage::recordClass();
        if (pageType != "Pages")
            if (auto* pageClass = findClassFor(node, pageType, key, parent, expectedClass)) return pageClass;
    }
    const RecordClass* recordClass = findRecordClass(type);
    if (!recordClass) bookChecks::reportUnknownClass(node, type, key, expectedClass);
    return recordClass;
}

bool RecordReader::read(DTO& record, DictionaryNode node, std::string_view type, DTO* parent,
                        const RecordClass* skippedClass) {
    if (depth == maxDepth) throw KIVException("the records are nested too deeply");
    if (secondRecordDepth > 0 && ++repeatedRecordCount > maxRepeatedRecords)
        throw std::length_error("the records are nested too deeply");
    struct Level {
        RecordReader& reader;
        bool outerIsPart;
        const RecordClass* outerPart;
        std::vector<std::string_view>* outerUnknownKeys;
        ~Level() {
            --reader.depth, reader.secondRecordDepth -= reader.isSecondRecord;
            reader.isSecondRecord = outerIsPart, reader.secondRecordClass = outerPart;
            reader.unknownKeys = outerUnknownKeys;
        }
    } level{*this, std::exchange(isSecondRecord, skippedClass != nullptr),
            std::exchange(secondRecordClass, nullptr), unknownKeys};
    ++depth, secondRecordDepth += isSecondRecord;

    const RecordClass& recordClass = record.getClass();
    std::size_t first = pendingValues.size(),
                firstPlace = skippedClass ? skippedClass->getFields().size() : 0;
    std::string id, name;
    std::vector<std::string_view> others; ///< keys that the class does not have
    // If `skippedClass` is set, another record was already read from the same dictionary. `unknownKeys` must
    // then still refer to the keys of that first record.
    if (!skippedClass) unknownKeys = &others;
    DictionaryNode::IgnoredParts strays;
    bool hasTwoIds = false;
    for (auto entry = node.begin(strays); entry != node.end(); ++entry) {
        const auto& [key, value] = *entry;
        if (key == "Id") hasTwoIds = !id.empty(), values::read(value, id);
        if (key == "Name") values::read(value, name);
        std::size_t before = pendingValues.size();
        recordClass.findFields(key, [&, value = value](std::size_t place) {
            if (place >= firstPlace) pendingValues.push_back({place, value});
        });
        if (pendingValues.size() == before && !std::ranges::count(keysOfAll, key)) others.push_back(key);
    }
    if (id.empty()) id = kiv::util::GUID::newUUID();
    record.setIdAndName(id, name.empty() ? id : name);
    ErrorContext here(record);
    if (!skippedClass) bookChecks::reportIgnoredParts(strays);
    if (!skippedClass && hasTwoIds) bookChecks::reportRepeatedKey("Id");
    // Sorts the values by the order of the fields in the class. Child records are added to the tree in this
    // order, which must not depend on the order of the keys in the file.
    std::stable_sort(pendingValues.begin() + std::ptrdiff_t(first), pendingValues.end(),
                     [](auto& a, auto& b) { return a.fieldIndex < b.fieldIndex; });

    bool moved = false;
    std::size_t next = first, last = pendingValues.size();
    const auto& levels = recordClass.getFieldGroups();
    for (std::size_t i = 0; i < levels.size(); ++i) {
        bool own = i + 1 == levels.size();
        std::size_t end = own ? recordClass.getFields().size() : levels[i + 1].firstField;
        const Repairs::Steps* repair = Repairs::getStepsFor(*levels[i].owner);
        RepairContext in{*this, node, own ? type : "", own ? parent : nullptr};
        if (repair && repair->before) repair->before(record, in);
        for (; next < last && pendingValues[next].fieldIndex < end; ++next) {
            // The entry is copied, because reading a nested record changes `pendingValues`.
            auto [place, value] = pendingValues[next];
            const Field& field = *recordClass.getFields()[place];
            const bool again = next + 1 < last && pendingValues[next + 1].fieldIndex == place;
            if (!again)
                readField(record, field, value);
            else if (!skippedClass)
                bookChecks::reportRepeatedKey(field.key);
        }
        if (repair && repair->after) repair->after(record, in);
        moved = moved || in.isStoredElsewhere;
    }
    pendingValues.resize(first);
    // Reports unknown keys. If two records are created from one dictionary, only the first record reports
    // them. Keys of the second record, and keys that a repair function has read, are not unknown.
    for (std::string_view key : others)
        if (!skippedClass && !(secondRecordClass && secondRecordClass->hasKey(key)))
            bookChecks::reportUnknownKey(key, recordClass, !format.current);
    if (format.current) bookChecks::checkRecord(record, node);
    return !moved;
}

void RecordReader::readField(DTO& record, const Field& field, PlistNode value) {
    auto make = [&](DictionaryNode node) {
        Ptr<DTO> made = create(node, field.key, &record, field.referencedClass());
        if (made) made->setParentDTO(&record);
        return made;
    };
    auto readValue = [&]<class T>(const Slot<T>& slot) {
        T& target = record.*slot.member;
        if constexpr (std::is_same_v<T, Ptr<DTO>>) {
            target = make(value.dictionary());
        } else if constexpr (std::is_same_v<T, Records>) {
            auto* book =
                field.referencedClass == &DTOPage::recordClass ? dynamic_cast<DTOProduct*>(&record) : nullptr;
            int number = 0;
            for (PlistNode element : value.array()) {
                const std::size_t before = target.size();
                runAndLogErrors(field.key, [&] {
                    // The record is added immediately, because the next records may search the list while
                    // they are read.
                    if (Ptr<DTO> made = make(element.dictionary())) target.push_back(made);
                });
                if (book && target.size() == before) book->addToUnreadablePages(number);
                ++number;
            }
        } else {
            values::read(value, target);
        }
    };
    if (!isSecondRecord) bookChecks::reportIgnoredParts(field.key, value.array());
    // Reports values that the field does not accept. In older versions, records are stored in several forms,
    // so fields that contain records are not checked there.
    if (!isSecondRecord && (format.current || !field.referencedClass)) bookChecks::checkValue(field, value);
    runAndLogErrors(field.key, [&] { std::visit(readValue, field.slot); });
}

void RecordReader::runAndLogErrors(std::string_view key, const std::function<void()>& step) {
    try {
        step();
    } catch (const KIVException& error) {
        Log::WriteError("The value of \"" + std::string(key) + "\" cannot be read: " + error.what());
    }
}

} // namespace pagemoor
