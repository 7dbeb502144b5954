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
struct Reading {
    RecordReader& reader;
    DictionaryNode node;
    /// The class name in the file, and the record that will contain the new record. Both are only set for the
    /// function of the record's own class, and not for the functions of its base classes.
    std::string_view type;
    DTO* parent;
    /// A repair function must set this to true if it has already added the record to another record.
    /// Otherwise the record would be stored twice.
    bool moved = false;

    const BookFormat& format() const { return reader.format; }
    PlistNode get(std::string_view key) const {
        if (node) reader.markAsRead(key);
        return node.getNode(key);
    }
    bool has(std::string_view key) const { return bool(get(key)); }
    /// Returns the value of an old key, which belongs to no field any more.
    template <class T>
    T value(std::string_view key, T missing = {}) const {
        reader.attempt(key, [&] { values::read(get(key), missing); });
        return missing;
    }
    std::string text(std::string_view key, std::string missing = "") const { return value(key, missing); }
    /// The next two functions read the records of an old key. `defaultType` is the class name for
    /// dictionaries that do not contain a class name.
    template <class T>
    Ptr<T> record(std::string_view key, std::string_view as, DTO& owner) const {
        Ptr<T> record;
        reader.attempt(key, [&] { record = reader.create<T>(get(key).dictionary(), as, &owner); });
        return record;
    }
    template <class T>
    std::vector<Ptr<T>> records(std::string_view key, std::string_view as, DTO& owner) const {
        std::vector<Ptr<T>> list;
        for (PlistNode element : get(key).array())
            reader.attempt(key, [&] {
                if (auto record = reader.create<T>(element.dictionary(), as, &owner)) list.push_back(record);
            });
        return list;
    }
};

class Repairs {
public:
    using Step = std::function<void(DTO&, Reading&)>;
    struct Steps {
        Step before, after;
    };

    /// Returns the repair functions of a record class, or null.
    static const Steps* of(const RecordClass& recordClass);

    template <class T>
    void before(void (*step)(T&, Reading&)) {
        table[&T::recordClass()].before = [step](DTO& record, Reading& in) {
            step(static_cast<T&>(record), in);
        };
    }
    template <class T>
    void after(void (*step)(T&, Reading&)) {
        table[&T::recordClass()].after = [step](DTO& record, Reading& in) {
            step(static_cast<T&>(record), in);
        };
    }

private:
    Repairs();
    void addActions();
    void addBook();
    void addGames();
    void addItems();
    void addMedia();
    void addTexts();
    void addWidgets();

    std::unordered_map<const RecordClass*, Steps> table;
};

} // namespace pagemoor
