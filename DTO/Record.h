#pragma once

#include "utility/Geometry.h"
#include "utility/Ptr.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

/// How records are written down. A field is one line of its class; its accessors, its key in the book file,
/// copying, searching, reading and writing all follow from that line:
///
///     class DTOActionMoveTo : public DTOAction {
///         RECORD(DTOActionMoveTo, DTOAction, "Move To")
///         FIELD(float, Duration, "Duration", 0.5f)     // getDuration, setDuration
///         ACTION_ID(NextActionId, "Next Action")       // the same, for the id of an action
///         OWNED(DTOSprite, ShadowItem, "Shadow Item")  // a record of its own, or null
///         LIST(DTOAction, Actions, "Actions")          // getActions and setActions of a list, and
///                                                      // addToActions and removeFromActions
///         NEEDS("Duration", "Next Action")             // without one of them it does nothing, and the
///     };                                               // makers of a book are told so
///
/// Unless a line says otherwise, times are in seconds, lengths in points, angles in degrees clockwise;
/// volumes go to 1, opacities and colours to 255, and lists begin with 0.
///
/// A field keeps its default in the file by not being there. The build finds each class by its file, which
/// bears its name.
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

/// How the physics world treats a body.
enum class BodyType { Static, Kinematic, Dynamic };

template <class T>
struct Slot {
    T DTO::*member;
    T missing; ///< what a key that is not in the file stands for
};

/// A line of a class. These are all the kinds of values that a book file knows.
struct Field {
    std::string_view key;
    std::variant<Slot<bool>, Slot<int>, Slot<std::uint16_t>, Slot<float>, Slot<std::string>, Slot<Point>,
                 Slot<Color3>, Slot<Color4>, Slot<BodyType>, Slot<Strings>, Slot<Ints>, Slot<Floats>,
                 Slot<Points>, Slot<Ptr<DTO>>, Slot<Records>>
        slot;
    const RecordClass& (*held)() = nullptr; ///< the class of the records in it, or of those that it names
    bool namesActions = false;
};

/// The lines of a class are told apart by their numbers: called with a number, `describe` takes the nearest
/// line above.
template <int Number>
struct RecordLine : RecordLine<Number - 1> {};
template <>
struct RecordLine<0> {};
constexpr int lastRecordLine = 600;

/// What a class of records is made of.
class RecordClass {
public:
    /// The fields that a class adds to its base, whose keys are read and written after those of the base.
    struct Level {
        const RecordClass* owner;
        std::size_t firstField;
    };

    template <class T>
    explicit RecordClass(std::type_identity<T>) : type(T::typeName), base(T::baseClass()) {
        create = []() -> Ptr<DTO> { return kiv::util::make<T>(); };
        createBlank = []() -> Ptr<DTO> { return kiv::util::make<T>(typename T::Blank{}); };
        duplicate = [](const DTO& other) { return Ptr<DTO>::adopt(new T(static_cast<const T&>(other))); };
        T::describe(*this, RecordLine<lastRecordLine>());
        finish();
    }
    RecordClass(const RecordClass&) = delete;

    const std::string type;
    const RecordClass* const base;
    Ptr<DTO> (*create)();
    /// See `DTO::Blank`.
    Ptr<DTO> (*createBlank)();
    /// Copies the fields as they are; the records in them are shared until `DTO` copies them too.
    Ptr<DTO> (*duplicate)(const DTO&);

    /// The fields of the whole chain, those of the base first.
    const std::vector<const Field*>& getFields() const { return all; }
    const std::vector<Level>& getLevels() const { return levels; }
    /// Of each of these a record of this very class needs one key.
    const std::vector<std::vector<std::string_view>>& getNeeds() const { return needs; }
    bool isA(const RecordClass& other) const;
    /// Calls `found` with the place in `getFields` of every field of that key. A class may read a key that
    /// its base reads too.
    template <class Found>
    void findFields(std::string_view key, Found found) const {
        for (std::size_t i = hash(key); buckets[i &= buckets.size() - 1] != 0; ++i)
            if (std::size_t place = buckets[i] - 1; all[place]->key == key) found(place);
    }

    bool hasKey(std::string_view key) const {
        bool found = false;
        findFields(key, [&](std::size_t) { found = true; });
        return found;
    }

    /// Called by the lines of a class.
    template <class Self, class T>
    void add(std::string_view key, T Self::*member, T missing) {
        own.push_back({key, Slot<T>{static_cast<T DTO::*>(member), std::move(missing)}});
    }
    template <class Self>
    void addActions(std::string_view key, auto Self::*member) {
        add(key, member, {});
        own.back().namesActions = true;
    }
    template <class Held, class Self>
    void addRecords(std::string_view key, auto Self::*member) {
        add(key, member, {});
        own.back().held = &Held::recordClass;
    }
    void need(std::vector<std::string_view> keys) { needs.push_back(std::move(keys)); }

private:
    void finish();
    static std::size_t hash(std::string_view key) { return std::hash<std::string_view>()(key); }

    std::vector<Field> own;
    std::vector<const Field*> all;
    std::vector<Level> levels;
    std::vector<std::vector<std::string_view>> needs;
    std::vector<std::uint16_t> buckets;
};

/// Small values are handed out as they are, texts and lists by reference.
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
    static void describe(Table&, RecordLine<__LINE__>) {}

#define RECORD_LINE(...)                                                                                     \
    static_assert(__LINE__ < lastRecordLine);                                                                \
    template <class Table>                                                                                   \
    static void describe(Table& table, RecordLine<__LINE__>) {                                               \
        describe(table, RecordLine<__LINE__ - 1>());                                                         \
        table.__VA_ARGS__;                                                                                   \
    }

#define FIELD_ACCESS(Type, Name, ...)                                                                        \
public:                                                                                                      \
    FieldResult<Type> get##Name() const { return field##Name; }                                              \
    __VA_ARGS__ void set##Name(const Type& value) { store(field##Name, value); }                             \
                                                                                                             \
private:

#define FIELD(Type, Name, Key, ...)                                                                          \
    FIELD_ACCESS(Type, Name)                                                                                 \
    Type field##Name{__VA_ARGS__};                                                                           \
    RECORD_LINE(add(Key, &Self::field##Name, Type{__VA_ARGS__}))

/// A field with more to it in some kinds of the class, which override its setter.
#define VIRTUAL_FIELD(Type, Name, Key)                                                                       \
    FIELD_ACCESS(Type, Name, virtual)                                                                        \
    Type field##Name{};                                                                                      \
    RECORD_LINE(add(Key, &Self::field##Name, Type{}))

#define ACTION_ID(Name, Key)                                                                                 \
    FIELD_ACCESS(std::string, Name)                                                                          \
    std::string field##Name;                                                                                 \
    RECORD_LINE(addActions(Key, &Self::field##Name))

#define ACTION_IDS(Name, Key)                                                                                \
    FIELD_ACCESS(Strings, Name)                                                                              \
    Strings field##Name;                                                                                     \
    RECORD_LINE(addActions(Key, &Self::field##Name))

#define NEEDS(...) RECORD_LINE(need({__VA_ARGS__}))

/// Gives the class its table, never destroyed: books are saved as the program ends. The build writes each.
#define DEFINE_RECORD(Class)                                                                                 \
    const RecordClass& Class::recordClass() {                                                                \
        static const RecordClass& instance = *new RecordClass{std::type_identity<Class>()};                  \
        return instance;                                                                                     \
    }                                                                                                        \
    const RecordClass& Class::getClass() const { return recordClass(); }

// The classes of records in records refer to one another, so the accessors are compiled only where they are
// called. Whoever calls them includes the class.
#define OWNED(Type, Name, Key)                                                                               \
public:                                                                                                      \
    template <class T = class Type>                                                                          \
    Ptr<T> get##Name() const {                                                                               \
        return static_cast<T*>(field##Name.get());                                                           \
    }                                                                                                        \
    template <class T = class Type>                                                                          \
    void set##Name(const std::type_identity_t<Ptr<T>>& record) {                                             \
        own(field##Name, record);                                                                            \
    }                                                                                                        \
                                                                                                             \
private:                                                                                                     \
    Ptr<DTO> field##Name;                                                                                    \
    RECORD_LINE(template addRecords<Type>(Key, &Self::field##Name))

#define LIST(Type, Name, Key)                                                                                \
public:                                                                                                      \
    /* A copy, so that the list may change while it is walked. */                                            \
    template <class T = class Type>                                                                          \
    std::vector<Ptr<T>> get##Name() const {                                                                  \
        return listAs<T>(field##Name);                                                                       \
    }                                                                                                        \
    template <class T = class Type>                                                                          \
    void addTo##Name(const std::type_identity_t<Ptr<T>>& record) {                                           \
        addTo(field##Name, record);                                                                          \
    }                                                                                                        \
    void removeFrom##Name(DTO* record) { removeFrom(field##Name, record); }                                  \
    /* Takes any list of pointers; records of another class are left out. */                                 \
    template <class T = class Type>                                                                          \
    void set##Name(const auto& records) {                                                                    \
        setList(field##Name, Records(std::begin(records), std::end(records)), T::recordClass());             \
    }                                                                                                        \
                                                                                                             \
private:                                                                                                     \
    Records field##Name;                                                                                     \
    RECORD_LINE(template addRecords<Type>(Key, &Self::field##Name))

/// For the ids of other records, as ID_OF(DTOPageItem, HeroId, "Hero Id"). A copy names the same ones, while
/// an ACTION_ID comes to name what was copied along.
#define ID_OF(Type, Name, Key) NAMED(std::string, Type, Name, Key)
#define IDS_OF(Type, Name, Key) NAMED(Strings, Type, Name, Key)

#define NAMED(Ids, Type, Name, Key)                                                                          \
    FIELD_ACCESS(Ids, Name)                                                                                  \
    using NamedBy##Name = class Type;                                                                        \
    Ids field##Name;                                                                                         \
    RECORD_LINE(template addRecords<NamedBy##Name>(Key, &Self::field##Name))
