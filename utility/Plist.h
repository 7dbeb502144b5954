#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
class xml_document;
struct xml_node_struct;
} // namespace pugi

/// Property lists: the files that books, sprite sheets and particle systems come in.
/// All texts are UTF-8, as in the file. Numbers and flags are read as texts; a flag is "1" or "0".
namespace pagemoor {

class ArrayNode;
class DictionaryNode;

/// One value of a property list, or nothing. A view to be passed by value: the `Plist` owns the values.
class PlistNode {
public:
    enum class Kind : std::uint8_t { None, String, Array, Dictionary };

    PlistNode() = default;
    PlistNode(pugi::xml_node_struct* element, Kind kind) : element(element), kind(kind) {}

    explicit operator bool() const { return element != nullptr; }
    bool isString() const { return kind == Kind::String; }
    bool isArray() const { return kind == Kind::Array; }
    bool isDictionary() const { return kind == Kind::Dictionary; }

    /// The text of a string; empty for every other kind. Ends with a zero byte.
    std::string_view getValue() const;
    /// The value as an array or dictionary; nothing when it is of another kind.
    ArrayNode array() const;
    DictionaryNode dictionary() const;

protected:
    pugi::xml_node_struct* element = nullptr;
    Kind kind = Kind::None;
};

class DictionaryNode : public PlistNode {
public:
    DictionaryNode() = default;
    explicit DictionaryNode(pugi::xml_node_struct* element)
        : PlistNode(element, element ? Kind::Dictionary : Kind::None) {}

    struct Entry {
        std::string_view key;
        PlistNode value;
    };
    /// What nobody reads: a key without a value, with the tag that stands in its place, if one does; a value
    /// without a key; or a tag that is neither.
    struct Stray {
        std::string_view key, tag;
        PlistNode value = {};
    };
    using Strays = std::vector<Stray>;
    /// Walks the entries in the order of the file.
    class Iterator {
    public:
        explicit Iterator(pugi::xml_node_struct* first, Strays* strays = nullptr);
        const Entry& operator*() const { return entry; }
        Iterator& operator++();
        bool operator==(const Iterator& other) const { return next == other.next; }

    private:
        void findEntry(pugi::xml_node_struct* from);
        pugi::xml_node_struct* next = nullptr;
        Strays* strays;
        Entry entry;
    };
    Iterator begin() const { return Iterator(getFirst()); }
    /// The same, and keeps what it passes over.
    Iterator begin(Strays& strays) const { return Iterator(getFirst(), &strays); }
    Iterator end() const { return Iterator(nullptr); }

    /// The value of a key, or nothing. When a key stands twice, the last one counts.
    PlistNode getNode(std::string_view key) const;
    bool isString(std::string_view key) const { return getNode(key).isString(); }
    DictionaryNode getDictionary(std::string_view key) const;
    ArrayNode getArray(std::string_view key) const;

    /// The text of a key. A missing key gets the default, which the document holds from then on.
    std::string getStringValue(std::string_view key, std::string_view missing = "") const;
    int getIntValue(std::string_view key, int missing = 0) const;
    float getFloatValue(std::string_view key, float missing = 0) const;

    /// These replace what the key held.
    void addString(std::string_view key, std::string_view text) const;
    DictionaryNode addDictionary(std::string_view key) const;
    ArrayNode addArray(std::string_view key) const;
    void deleteNode(std::string_view key) const;

private:
    pugi::xml_node_struct* getFirst() const;
    pugi::xml_node_struct* add(std::string_view key, const char* kind) const;
};

class ArrayNode : public PlistNode {
public:
    ArrayNode() = default;
    explicit ArrayNode(pugi::xml_node_struct* element)
        : PlistNode(element, element ? Kind::Array : Kind::None) {}

    class Iterator {
    public:
        explicit Iterator(pugi::xml_node_struct* element) : element(element) {}
        PlistNode operator*() const;
        Iterator& operator++();
        bool operator==(const Iterator&) const = default;

    private:
        pugi::xml_node_struct* element;
    };
    Iterator begin() const;
    Iterator end() const { return Iterator(nullptr); }
    int count() const;
    /// The tags in it that are no values, and are passed over.
    std::vector<std::string_view> findStrays() const;

    void addString(std::string_view text) const;
    DictionaryNode addDictionary() const;
};

class Plist {
public:
    Plist();
    ~Plist();
    Plist(Plist&&) noexcept;
    Plist& operator=(Plist&&) noexcept;

    /// False, with a line in the log, when the file cannot be read or is no property list.
    bool open(const std::string& path);
    bool parse(std::string_view text);
    /// Starts an empty document.
    void newPlist();

    /// The root dictionary, or the first element of the root array; nothing when that is no dictionary.
    DictionaryNode getRootNode() const;

    /// Writes every dictionary in the order of its keys. When it answers false, the old file is untouched.
    bool saveTo(const std::string& path) const;

private:
    std::unique_ptr<pugi::xml_document> document;
};

} // namespace pagemoor
