#pragma once

#include "format/RecordReader.h"
#include "utility/Ptr.h"

#include <functional>
#include <unordered_map>

/// Repair functions for records, which convert the keys and values of older programs and add missing records.
/// A record class can have one function that runs before its fields are read, and one that runs afterwards.
/// The functions of the base class run first.
namespace pagemoor {

/// The data that a repair function needs: the record reader, and the dictionary of the record.
struct RepairContext {
    RecordReader& reader;
    DictionaryNode node;
    /// The class name in the file, and the parent of the record. Both are only set for the repair function of
    /// the record's own class. They are empty for the functions of its base classes.
    std::string_view typeName;
    DTO* parent;
    /// A repair function must set this to true if it has already added the record to another record.
    /// Otherwise the record would be stored twice.
    bool isAddedToOtherRecord = false;

    const BookFormat& format() const { return reader.format; }
    PlistNode get(std::string_view key) const {
        if (node) reader.markAsRead(key);
        return node.getNode(key);
    }
    bool has(std::string_view key) const { return bool(get(key)); }
    /// Returns the value of a key. This function is mainly used for keys that only older books contain.
    template <class T>
    T readValue(std::string_view key, T defaultValue = {}) const {
        reader.runAndLogErrors(key, [&] { values::read(get(key), defaultValue); });
        return defaultValue;
    }
    std::string readText(std::string_view key, std::string defaultValue = "") const {
        return readValue(key, defaultValue);
    }
    /// The next two functions read the records that are stored under an old key. `defaultType` is the class
    /// name for dictionaries that do not contain a class name.
    template <class T>
    Ptr<T> readRecord(std::string_view key, std::string_view defaultType, DTO& parentRecord) const {
        Ptr<T> record;
        reader.runAndLogErrors(
            key, [&] { record = reader.create<T>(get(key).dictionary(), defaultType, &parentRecord); });
        return record;
    }
    template <class T>
    std::vector<Ptr<T>> readRecords(std::string_view key, std::string_view defaultType,
                                    DTO& parentRecord) const {
        std::vector<Ptr<T>> list;
        for (PlistNode element : get(key).array())
            reader.runAndLogErrors(key, [&] {
                if (auto record = reader.create<T>(element.dictionary(), defaultType, &parentRecord))
                    list.push_back(record);
            });
        return list;
    }
};

class Repairs {
public:
    using RepairFunction = std::function<void(DTO&, RepairContext&)>;
    struct ClassRepairs {
        RepairFunction repairBeforeReading, repairAfterReading;
    };

    /// Returns the repair functions of a record class, or null if the class has none.
    static const ClassRepairs* getRepairsFor(const RecordClass& recordClass);

    template <class T>
    void addRepairBeforeReading(void (*repair)(T&, RepairContext&)) {
        repairsByClass[&T::recordClass()].repairBeforeReading = [repair](DTO& record, RepairContext& in) {
            repair(static_cast<T&>(record), in);
        };
    }
    template <class T>
    void addRepairAfterReading(void (*repair)(T&, RepairContext&)) {
        repairsByClass[&T::recordClass()].repairAfterReading = [repair](DTO& record, RepairContext& in) {
            repair(static_cast<T&>(record), in);
        };
    }

private:
    Repairs();
    void addActionRepairs();
    void addBookRepairs();
    void addGameRepairs();
    void addItemRepairs();
    void addMediaRepairs();
    void addTextRepairs();
    void addWidgetRepairs();

    std::unordered_map<const RecordClass*, ClassRepairs> repairsByClass;
};

} // namespace pagemoor
