#pragma once

#include "DTO/Record.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

namespace pagemoor {

/// Base of the records that a book is made of. Records form a tree: a record owns those in its fields, and
/// every record knows its parent and, in the order in which they came, its children.
class DTO : public kiv::util::IPtr {
public:
    /// Makes a record that is about to be read: without id and name, and with the fields as a file means them
    /// that does not mention them.
    struct Blank {};

    /// A new record has an id of its own and a name such as "Item 12".
    DTO();
    explicit DTO(Blank) {}
    ~DTO() override;

    static const RecordClass& recordClass();
    virtual const RecordClass& getClass() const;
    /// What the file calls the class.
    const std::string& getType() const { return getClass().type; }
    template <class T>
    bool is() const {
        return getClass().isA(T::recordClass());
    }

    const std::string& getId() const { return id; }
    void setId(const std::string& text) { id = text; }
    void setRandomId();
    const std::string& getName() const { return name; }
    void setName(const std::string& text) { store(name, text); }
    /// What its file says of it; leaves the mark alone.
    void identify(const std::string& fileId, const std::string& fileName) { id = fileId, name = fileName; }
    /// Whether the record is written into the file of its parent.
    bool getSaveEnabled() const { return saveEnabled; }
    void setSaveEnabled(bool enabled) { saveEnabled = enabled; }

    /// A copy, with all that the record owns. A copy has new ids throughout, a backup keeps them.
    Ptr<DTO> copy() const { return copy_backup(false); }
    Ptr<DTO> backup() const { return copy_backup(true); }
    Ptr<DTO> copy_backup(bool keepIds) const;
    /// Whoever copies a record runs this on the copy when it has its place: ids of actions that were copied
    /// along then name the copies. It reaches everything below the record.
    virtual void afterCopy(bool backup);
    virtual void afterImport();
    /// Names an action in the places that are free here and where the source names it.
    void takeOverActionId(const DTO& source, const std::string& actionId);

    DTO* getParentDTO() const { return parentDTO; }
    void setParentDTO(DTO* parent);
    DTO* getTopParent();
    const std::vector<DTO*>& getChildren() const { return children; }
    void removeChild(DTO* child);
    /// Everything below this record, each child followed by what is below it.
    std::vector<DTO*> getAllChildren() const;

    /// Marks the record and all above it as changed.
    void setDirty();
    bool isDirty() const { return dirty; }
    /// Clears the mark here and below.
    void setOk();

    /// The first match among this record and all below it, or null.
    DTO* find(const std::string& id);
    DTO* findByName(const std::string& name);
    DTO* findOnImediateChildren(const std::string& id, bool includeItself);
    /// This record and all below it that are of a class.
    template <class T>
    std::vector<T*> findByType() {
        std::vector<T*> found;
        walk([&](DTO& record) {
            if (record.is<T>()) found.push_back(static_cast<T*>(&record));
            return false;
        });
        return found;
    }

    /// The place in the list of the parent that holds this record.
    int getIndexOnItems() const;
    int getIndexOnTree() const;

    /// Where a text is used. The name and the id do not count.
    virtual bool isUsingFontDefinition(const std::string& name) const;
    int hasStringMemberWithValue(const std::string& text) const;
    std::vector<DTO*> childrenWithStringMemberWithValue(const std::string& text);

protected:
    /// The copy shares the records that the other one owns; `copy_backup` makes them its own.
    DTO(const DTO& other);
    void beforeReleased() override { detachChildren(); }
    /// Makes the records in the fields children of this one.
    void adoptRecords();
    /// Takes over the fields of a class that both are of, from a place in their list on, and what they hold.
    void takeFields(const DTO& other, const RecordClass& common, std::size_t first);
    /// Runs on a fresh copy, after the copies of the records that it owns were made.
    virtual void onCopied(const DTO& /*source*/) {}

    template <class T>
    void store(T& field, const T& value) {
        if (field == value) return;
        field = value;
        setDirty();
    }
    void own(Ptr<DTO>& field, const Ptr<DTO>& record);
    /// The list that takes a record which is added to another one, or removed from it.
    virtual Records& listFor(Records& list, const DTO* /*record*/) { return list; }
    void addTo(Records& list, const Ptr<DTO>& record);
    /// Does nothing when the list holds the record already.
    void insert(Records& list, const Ptr<DTO>& record, std::size_t index);
    /// At the front when the reference is not in the list.
    void insertBefore(Records& list, const Ptr<DTO>& record, const DTO* reference);
    /// An item that is not in the list is looked for in the containers of the list.
    void removeFrom(Records& list, DTO* record);
    /// Moves a record to the place of another: behind it on the way down, in front of it on the way up.
    /// Throws `KIVException` when one of them is missing.
    void reorder(Records& list, DTO* target, DTO* moved);
    void replace(Records& list, DTO* record, const Ptr<DTO>& replacement);
    /// The place of a record, or the length of the list.
    static std::size_t indexOf(const Records& list, const DTO* record);
    /// The first in a list that `matches`, or null.
    template <class List, class Matches>
    static auto firstOf(const List& list, Matches matches) {
        auto found = std::find_if(list.begin(), list.end(), matches);
        return found == list.end() ? nullptr : *found;
    }
    void setList(Records& list, Records records, const RecordClass& held);
    template <class T>
    static std::vector<Ptr<T>> listAs(const Records& list) {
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
    static void describe(Table&, RecordLine<0>) {}

    /// Visits this record and all below it until `visit` answers true; answers the record where it stopped.
    DTO* walk(const std::function<bool(DTO&)>& visit);
    void detachChildren();
    /// How often a text stands in some of the fields.
    int usesOf(const std::string& text, std::size_t firstField, std::size_t lastField) const;

    DTO* parentDTO = nullptr;
    std::string id;
    std::string name;
    std::vector<DTO*> children;
    bool dirty = false;
    bool saveEnabled = true;
};

/// Base of what stands on a page, and of the page.
class DTOBookNode : public DTO {
    RECORD(DTOBookNode, DTO, "Book Node")
public:
    /// The page that this record is, or stands on.
    class DTOPage* getPage();
};

} // namespace pagemoor
