#pragma once

#include "format/RecordReader.h"
#include "utility/Ptr.h"

#include <functional>
#include <unordered_map>

/// What older programs wrote otherwise, and what a record needs beyond its fields: a step or two for some
/// classes, run before or after the fields of the class are read, the bases' steps first.
namespace pagemoor {

/// A record on its way in.
struct Reading {
    RecordReader& reader;
    DictionaryNode node;
    /// What the file calls the class, and the record that this one is made for. Known to the class itself,
    /// not to its bases.
    std::string_view type;
    DTO* parent;
    /// The record has found another place than the one where it was read.
    bool moved = false;

    const BookFormat& format() const { return reader.format; }
    PlistNode get(std::string_view key) const {
        if (node) reader.markAsRead(key);
        return node.getNode(key);
    }
    bool has(std::string_view key) const { return bool(get(key)); }
    /// A value that no field holds any more.
    template <class T>
    T value(std::string_view key, T missing = {}) const {
        reader.attempt(key, [&] { values::read(get(key), missing); });
        return missing;
    }
    std::string text(std::string_view key, std::string missing = "") const { return value(key, missing); }
    /// The record or records under a key that no field reads. `as` names those that do not name their class.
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

    /// What a class does, or null.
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
