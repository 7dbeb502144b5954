#pragma once

#include "utility/Geometry.h"
#include "utility/Ptr.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

/// Declares the records of a book file. A record class lists its fields, one on each line. That line also
/// creates the accessors, and defines how the field is copied, searched, read and written:
///
///     class DTOActionMoveTo : public DTOAction {
///         RECORD(DTOActionMoveTo, DTOAction, "Move To")
///         FIELD(float, Duration, "Duration", 0.5f)     // creates getDuration and setDuration
///         ACTION_ID(NextActionId, "Next Action")       // the id of an action
///         OWNED(DTOSprite, ShadowItem, "Shadow Item")  // one record, or null
///         LIST(DTOAction, Actions, "Actions")          // several records
///         NEEDS("Next Action", "Shadow Item")          // a record needs at least one of these keys
///     };
///
/// In this example, `LIST` also creates the functions `addToActions` and `removeFromActions`.
///
/// `NEEDS` lists keys without which a record of this class has no effect. If a record has none of these keys,
/// book authors get a message. Do not list keys whose default value has an effect.
///
/// Unless a comment says otherwise, times are in seconds, lengths in points, and angles in degrees clockwise.
/// Volumes have values from 0 to 1, opacities and colours from 0 to 255. Indexes begin with 0.
///
/// Fields with the comment "without effect" exist only because existing books contain them.
///
/// A field that has its default value is not written to the file. The build finds the record classes by their
/// file names, so each class needs a file with its name.
namespace pagemoor {

class DTO;
class RecordClass;

using kiv::math::Color3;
using kiv::math::Color4;
using kiv::math::Point;
using kiv::util::Ptr;

using Strings = std::vector<std::string>;
using Ints = std::vector<int>;
using Floats = std::vector<float>;
using Points = std::vector<Point>;
using Records = std::vector<Ptr<DTO>>;

/// The type of a body in the physics world.
enum class BodyType { Static, Kinematic, Dynamic };

/// The member variable of a record class that stores the value of one key in a book file.
template <class T>
struct Slot {
    T DTO::*member;
    T defaultValue; ///< the value if the key is missing in the file
};

/// A field of a record class. The variant lists all types of values that a book file can contain.
struct Field {
    std::string_view key;
    std::variant<Slot<bool>, Slot<int>, Slot<std::uint16_t>, Slot<float>, Slot<std::string>, Slot<Point>,
                 Slot<Color3>, Slot<Color4>, Slot<BodyType>, Slot<Strings>, Slot<Ints>, Slot<Floats>,
                 Slot<Points>, Slot<Ptr<DTO>>, Slot<Records>>
        memberVariable;
    /// Returns the class of the records in this field. If the field contains ids, returns the class of the
    /// records with these ids. This pointer is null for all other fields, and if `containsActionIds` is true.
    const RecordClass& (*getReferencedClass)() = nullptr;
    bool containsActionIds = false;
};

/// A line number as a type. The macros that declare fields use it to list the fields of a class in order.
///
/// Each of these macros defines an overload of `addFieldsUpToLine` for its line. The overload first calls
/// `addFieldsUpToLine` for the line above, and then adds its own field. If the line above has no field, the
/// compiler selects the overload of the nearest field above, because each `RecordLine` is derived from the
/// previous one.
template <int Number>
struct RecordLine : RecordLine<Number - 1> {};
template <>
struct RecordLine<0> {};
constexpr int lastRecordLine = 600;

/// The description of a record class: its name in book files, its base class and its fields.
class RecordClass {
public:
    /// The fields that one class of the inheritance chain declares. The fields of a base class are read
    /// before the fields of the derived class.
    struct FieldGroup {
        const RecordClass* owner;
        std::size_t firstFieldIndex;
    };

    template <class T>
    explicit RecordClass(std::type_identity<T>) : typeName(T::typeName), base(T::baseClass()) {
        create = []() -> Ptr<DTO> { return kiv::util::make<T>(); };
        createBlank = []() -> Ptr<DTO> { return kiv::util::make<T>(typename T::Blank{}); };
        createShallowCopy = [](const DTO& other) {
            return Ptr<DTO>::adopt(new T(static_cast<const T&>(other)));
        };
        T::addFieldsUpToLine(*this, RecordLine<lastRecordLine>());
        buildFieldIndex();
    }
    RecordClass(const RecordClass&) = delete;

    const std::string typeName;
    const RecordClass* const base;
    Ptr<DTO> (*create)();
    /// Creates an empty record, whose values are then read from a file (see `DTO::Blank`).
    Ptr<DTO> (*createBlank)();
    /// Copies a record, but not the records that it owns. `DTO::copy_backup` copies the owned records
    /// afterwards.
    Ptr<DTO> (*createShallowCopy)(const DTO&);

    /// Returns all fields, beginning with those of the base class.
    const std::vector<const Field*>& getFields() const { return allFields; }
    const std::vector<FieldGroup>& getFieldGroups() const { return fieldGroups; }
    /// Returns lists of alternative keys. A record only has an effect if it has a key of each list.
    const std::vector<std::vector<std::string_view>>& getRequiredKeyAlternatives() const {
        return requiredKeyAlternatives;
    }
    bool isA(const RecordClass& other) const;
    /// Calls `found` with the index of each field that has this key. There can be several such fields,
    /// because a class may use a key that its base class also uses.
    template <class Found>
    void forEachFieldWithKey(std::string_view key, Found found) const {
        for (std::size_t i = hash(key); keyHashTable[i &= keyHashTable.size() - 1] != 0; ++i)
            if (std::size_t place = keyHashTable[i] - 1; allFields[place]->key == key) found(place);
    }

    bool hasKey(std::string_view key) const {
        bool found = false;
        forEachFieldWithKey(key, [&](std::size_t) { found = true; });
        return found;
    }

    /// The next functions are called by the macros that declare fields.
    template <class Self, class T>
    void add(std::string_view key, T Self::*member, T defaultValue) {
        ownFields.push_back({key, Slot<T>{static_cast<T DTO::*>(member), std::move(defaultValue)}});
    }
    template <class Self>
    void addActionIdField(std::string_view key, auto Self::*member) {
        add(key, member, {});
        ownFields.back().containsActionIds = true;
    }
    template <class Held, class Self>
    void addRecordField(std::string_view key, auto Self::*member) {
        add(key, member, {});
        ownFields.back().getReferencedClass = &Held::recordClass;
    }
    void requireOneOfKeys(std::vector<std::string_view> keys) {
        requiredKeyAlternatives.push_back(std::move(keys));
    }

private:
    void buildFieldIndex();
    static std::size_t hash(std::string_view key) { return std::hash<std::string_view>()(key); }

    std::vector<Field> ownFields;
    std::vector<const Field*> allFields;
    std::vector<FieldGroup> fieldGroups;
    std::vector<std::vector<std::string_view>> requiredKeyAlternatives;
    /// A hash table that finds fields by their keys. An entry is the index of a field plus 1, or 0 if it is
    /// empty. With a sorted vector instead, opening a book takes 7 % longer (`openBook` in
    /// `bench/format.cpp`).
    std::vector<std::uint16_t> keyHashTable;
};

/// The return type of the getters: small values are returned by value, texts and lists by reference.
template <class T>
using FieldResult = std::conditional_t<std::is_trivially_copyable_v<T>, T, const T&>;

} // namespace pagemoor

#define RECORD(Class, Base, Type)                                                                            \
public:                                                                                                      \
    using Base::Base;                                                                                        \
    static constexpr const char* typeName = Type;                                                            \
    static const RecordClass& recordClass();                                                                 \
    const RecordClass& getClass() const override;                                                            \
    Ptr<Class> copy() const { return static_cast<Class*>(copy_backup(false).get()); }                        \
    Ptr<Class> backup() const { return static_cast<Class*>(copy_backup(true).get()); }                       \
                                                                                                             \
private:                                                                                                     \
    friend class RecordClass;                                                                                \
    using Self = Class;                                                                                      \
    static const RecordClass* baseClass() { return &Base::recordClass(); }                                   \
    template <class Table>                                                                                   \
    static void addFieldsUpToLine(Table&, RecordLine<__LINE__>) {}

#define RECORD_LINE(...)                                                                                     \
    static_assert(__LINE__ < lastRecordLine);                                                                \
    template <class Table>                                                                                   \
    static void addFieldsUpToLine(Table& table, RecordLine<__LINE__>) {                                      \
        addFieldsUpToLine(table, RecordLine<__LINE__ - 1>());                                                \
        table.__VA_ARGS__;                                                                                   \
    }

#define FIELD_ACCESS(Type, Name, ...)                                                                        \
public:                                                                                                      \
    FieldResult<Type> get##Name() const { return field##Name; }                                              \
    __VA_ARGS__ void set##Name(const Type& value) { setAndMarkDirty(field##Name, value); }                   \
                                                                                                             \
private:

#define FIELD(Type, Name, Key, ...)                                                                          \
    FIELD_ACCESS(Type, Name)                                                                                 \
    Type field##Name{__VA_ARGS__};                                                                           \
    RECORD_LINE(add(Key, &Self::field##Name, Type{__VA_ARGS__}))

/// A field whose setter can be overridden by derived classes.
#define VIRTUAL_FIELD(Type, Name, Key)                                                                       \
    FIELD_ACCESS(Type, Name, virtual)                                                                        \
    Type field##Name{};                                                                                      \
    RECORD_LINE(add(Key, &Self::field##Name, Type{}))

#define ACTION_ID(Name, Key)                                                                                 \
    FIELD_ACCESS(std::string, Name)                                                                          \
    std::string field##Name;                                                                                 \
    RECORD_LINE(addActionIdField(Key, &Self::field##Name))

#define ACTION_IDS(Name, Key)                                                                                \
    FIELD_ACCESS(Strings, Name)                                                                              \
    Strings field##Name;                                                                                     \
    RECORD_LINE(addActionIdField(Key, &Self::field##Name))

#define NEEDS(...) RECORD_LINE(requireOneOfKeys({__VA_ARGS__}))

/// Defines the `RecordClass` object of a record class. The object is never destroyed, because books can still
/// be saved while the program ends. For most classes, the build generates the call of this macro.
#define DEFINE_RECORD(Class)                                                                                 \
    const RecordClass& Class::recordClass() {                                                                \
        static const RecordClass& instance = *new RecordClass{std::type_identity<Class>()};                  \
        return instance;                                                                                     \
    }                                                                                                        \
    const RecordClass& Class::getClass() const { return recordClass(); }

// The accessors are templates, because the headers of the record classes cannot all include each other. A
// file that calls an accessor must include the header of the class `Type`.
#define OWNED(Type, Name, Key)                                                                               \
public:                                                                                                      \
    template <class T = class Type>                                                                          \
    Ptr<T> get##Name() const {                                                                               \
        return static_cast<T*>(field##Name.get());                                                           \
    }                                                                                                        \
    template <class T = class Type>                                                                          \
    void set##Name(const std::type_identity_t<Ptr<T>>& record) {                                             \
        setOwnedRecord(field##Name, record);                                                                 \
    }                                                                                                        \
                                                                                                             \
private:                                                                                                     \
    Ptr<DTO> field##Name;                                                                                    \
    RECORD_LINE(template addRecordField<Type>(Key, &Self::field##Name))

#define LIST(Type, Name, Key)                                                                                \
public:                                                                                                      \
    /* Returns a copy of the list, so a caller may change the list while it iterates over the copy. */       \
    template <class T = class Type>                                                                          \
    std::vector<Ptr<T>> get##Name() const {                                                                  \
        return castRecords<T>(field##Name);                                                                  \
    }                                                                                                        \
    template <class T = class Type>                                                                          \
    void addTo##Name(const std::type_identity_t<Ptr<T>>& record) {                                           \
        addTo(field##Name, record);                                                                          \
    }                                                                                                        \
    void removeFrom##Name(DTO* record) { removeFrom(field##Name, record); }                                  \
    /* Accepts any list of pointers to records. Records that are not of class T are left out. */             \
    template <class T = class Type>                                                                          \
    void set##Name(const auto& records) {                                                                    \
        setList(field##Name, Records(std::begin(records), std::end(records)), T::recordClass());             \
    }                                                                                                        \
                                                                                                             \
private:                                                                                                     \
    Records field##Name;                                                                                     \
    RECORD_LINE(template addRecordField<Type>(Key, &Self::field##Name))

/// A field for the id of another record, for example ID_OF(DTOPageItem, HeroId, "Hero Id"). When a record is
/// copied, this id stays the same. Use ACTION_ID if the copy shall refer to the copied action instead.
#define ID_OF(Type, Name, Key) REFERENCE(std::string, Type, Name, Key)
#define IDS_OF(Type, Name, Key) REFERENCE(Strings, Type, Name, Key)

#define REFERENCE(Ids, Type, Name, Key)                                                                      \
    FIELD_ACCESS(Ids, Name)                                                                                  \
    using ReferencedBy##Name = class Type;                                                                   \
    Ids field##Name;                                                                                         \
    RECORD_LINE(template addRecordField<ReferencedBy##Name>(Key, &Self::field##Name))
