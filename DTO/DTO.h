#pragma once

#include "DTO/Record.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

namespace pagemoor {

/// The base class of all records of a book. Records form a tree: a record owns the records in its fields, and
/// knows its parent and its children. The children are in the order in which they were added.
class DTO : public kiv::util::IPtr {
public:
    /// Selects the constructor that leaves the id, the name and all optional parts of a record empty. Use it
    /// for records whose values are then read from a file.
    struct Blank {};

    /// Creates a record with a random id and a name such as "Item 12".
    DTO();
    explicit DTO(Blank) {}
    ~DTO() override;

    static const RecordClass& recordClass();
    virtual const RecordClass& getClass() const;
    /// Returns the name of the class in book files, for example "Move To".
    const std::string& getType() const { return getClass().typeName; }
    template <class T>
    bool isInstanceOf() const {
        return getClass().isA(T::recordClass());
    }

    const std::string& getId() const { return id; }
    void setId(const std::string& text) { id = text; }
    void setRandomId();
    const std::string& getName() const { return name; }
    void setName(const std::string& text) {
        nameGenerated = false;
        setAndMarkDirty(name, text);
    }
    /// Sets the id and the name without marking the record as changed.
    void setIdAndName(const std::string& fileId, const std::string& fileName) {
        id = fileId, name = fileName, nameGenerated = false;
    }
    /// Sets a name such as "Item 12", because the file contains no name for this item.
    void setGeneratedName(const std::string& text) { name = text, nameGenerated = true; }
    /// Returns whether the name was set by `setGeneratedName`.
    bool hasGeneratedName() const { return nameGenerated; }
    /// Returns the line of the book file in which the record begins, or 0 if the line is unknown.
    int getLine() const { return line; }
    void setLine(int number) { line = number; }
    /// Whether the record is saved with its parent. Elements of lists are always saved.
    bool getSaveEnabled() const { return saveEnabled; }
    void setSaveEnabled(bool enabled) { saveEnabled = enabled; }

    /// Returns a copy of the record and of all records that it owns. `copy` creates new ids, `backup` keeps
    /// the ids.
    Ptr<DTO> copy() const { return copy_backup(false); }
    Ptr<DTO> backup() const { return copy_backup(true); }
    Ptr<DTO> copy_backup(bool keepIds) const;
    /// Must be called on a copy after it was inserted into the book. If the copy or one of its descendants
    /// refers to an action that was copied too, the reference is changed to the copy of that action. A
    /// reference to an unknown action becomes empty.
    virtual void afterCopy(bool backup);
    /// Must be called on a record after an editor has imported it into the book. Shader actions then create
    /// their own copies of their shader files.
    virtual void afterImport();
    /// Finds the fields of `source` that contain `actionId`, and copies the id to the same fields of this
    /// record. Fields that already have a value do not change.
    void copyFieldsWithActionId(const DTO& source, const std::string& actionId);

    DTO* getParentDTO() const { return parentDTO; }
    void setParentDTO(DTO* parent);
    DTO* getTopParent();
    const std::vector<DTO*>& getChildren() const { return children; }
    /// Removes a record from the list of children. The removed record still refers to its parent. Call
    /// `setParentDTO(nullptr)` on the removed record before the parent is deleted.
    void removeChild(DTO* child);
    /// Returns all descendants. Each child is followed by its own descendants.
    std::vector<DTO*> getAllChildren() const;

    /// Marks the record and its ancestors as changed.
    void setDirty();
    bool isDirty() const { return dirty; }
    /// Marks the record and its descendants as unchanged.
    void setOk();

    /// The next two functions search this record and its descendants. They return the first record with the
    /// given id or name, or null.
    DTO* find(const std::string& id);
    DTO* findByName(const std::string& name);
    DTO* findOnImediateChildren(const std::string& id, bool includeItself);
    /// Returns all records of class T among this record and its descendants.
    template <class T>
    std::vector<T*> findByType() {
        std::vector<T*> found;
        walkUntilTrue([&](DTO& record) {
            if (record.isInstanceOf<T>()) found.push_back(static_cast<T*>(&record));
            return false;
        });
        return found;
    }

    /// Returns the index of the record in its parent's list of items or pages, or 0 if it is in no such list.
    int getIndexOnItems() const;
    /// Returns the index of the record below its parent in the tree view of an editor. This is
    /// `getIndexOnItems`, plus 1 if the parent has actions, because the tree view shows all actions together
    /// as the first entry.
    int getIndexOnTree() const;

    /// Returns whether this record or one of its descendants is a text with this id in "Font For Text".
    virtual bool isUsingFontDefinition(const std::string& fontId) const;
    /// Returns how often `text` is the value of a field or of a list element in this record and its
    /// descendants. The ids and names of these records are not counted.
    int hasStringMemberWithValue(const std::string& text) const;
    /// Returns the records that have a field with this text. A record can appear several times, because its
    /// own class and each of its base classes are searched separately.
    std::vector<DTO*> childrenWithStringMemberWithValue(const std::string& text);

protected:
    /// Creates a shallow copy, which refers to the same owned records as `other`. `copy_backup` then replaces
    /// these records by copies.
    DTO(const DTO& other);
    void beforeReleased() override { detachChildren(); }
    /// Makes this record the parent of all records in its fields.
    void setAsParentOfOwnedRecords();
    /// Copies the values of fields from another record. `commonClass` is a base class of both records. Only
    /// the fields of `commonClass` are copied, beginning with the field at the index `firstFieldIndex`.
    void copyCommonFieldsFrom(const DTO& other, const RecordClass& commonClass, std::size_t firstFieldIndex);
    /// Called on a new copy, after the records that it owns were copied.
    virtual void onCopiedFrom(const DTO& /*source*/) {}

    template <class T>
    void setAndMarkDirty(T& field, const T& value) {
        if (field == value) return;
        field = value;
        setDirty();
    }
    void setOwnedRecord(Ptr<DTO>& field, const Ptr<DTO>& record);
    /// Returns the list that stores the record. This is `list`, unless the derived class stores such records
    /// in a separate list.
    virtual Records& getListFor(Records& list, const DTO* /*record*/) { return list; }
    void addTo(Records& target, const Ptr<DTO>& record);
    /// Inserts the record at the index, unless the list already contains it.
    void insert(Records& list, const Ptr<DTO>& record, std::size_t index);
    /// Inserts the record before `reference`, or at the beginning if `reference` is not in the list.
    void insertBefore(Records& target, const Ptr<DTO>& record, const DTO* reference);
    /// Removes a record from the list. If the record is not in the list itself but inside a container of the
    /// list, removes it from that container.
    void removeFrom(Records& target, DTO* record);
    /// Moves the record `movedRecord` to the index of `recordAtNewIndex`. Throws a `KIVException` if one of
    /// these two records is not in the list.
    void reorder(Records& list, DTO* recordAtNewIndex, DTO* movedRecord);
    void replace(Records& list, DTO* record, const Ptr<DTO>& replacement);
    /// Returns the index of a record, or the length of the list if the record is not in the list.
    static std::size_t indexOf(const Records& list, const DTO* record);
    /// Returns the first element for which `matches` returns true, or null.
    template <class List, class Matches>
    static auto findFirst(const List& list, Matches matches) {
        auto found = std::find_if(list.begin(), list.end(), matches);
        return found == list.end() ? nullptr : *found;
    }
    /// Replaces the content of `list` by `records`. Records that are not of class `expectedClass` are left
    /// out.
    void setList(Records& list, Records records, const RecordClass& expectedClass);
    template <class T>
    static std::vector<Ptr<T>> castRecords(const Records& list) {
        std::vector<Ptr<T>> result;
        result.reserve(list.size());
        for (const auto& record : list) result.push_back(static_cast<T*>(record.get()));
        return result;
    }

private:
    friend class RecordClass;
    static constexpr const char* typeName = "DTO";
    static const RecordClass* baseClass() { return nullptr; }
    template <class Table>
    static void addFieldsUpToLine(Table&, RecordLine<0>) {}

    /// Calls `visit` for this record and its descendants until `visit` returns true. Returns the record at
    /// which the search stopped, or null.
    DTO* walkUntilTrue(const std::function<bool(DTO&)>& visit);
    void detachChildren();
    /// Returns how often a text occurs in the fields from `firstFieldIndex` up to, but not including,
    /// `endFieldIndex`.
    int countOccurrencesInFields(const std::string& text, std::size_t firstFieldIndex,
                                 std::size_t endFieldIndex) const;

    DTO* parentDTO = nullptr;
    std::string id;
    std::string name;
    std::vector<DTO*> children;
    int line = 0;
    bool nameGenerated = false;
    bool dirty = false;
    bool saveEnabled = true;
};

/// Returns the nearest record of class T that contains `record`, or null.
template <class T>
T* findAround(const DTO& record) {
    for (DTO* above = record.getParentDTO(); above; above = above->getParentDTO())
        if (above->isInstanceOf<T>()) return static_cast<T*>(above);
    return nullptr;
}

/// The base class of pages, items and actions.
class DTOBookNode : public DTO {
    RECORD(DTOBookNode, DTO, "Book Node")
public:
    /// Returns the page that contains this record, or the record itself if it is a page.
    class DTOPage* getPage();
};

} // namespace pagemoor
