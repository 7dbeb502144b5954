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

/// Property lists, the file format of books, sprite sheets and particle systems. All texts are UTF-8. Numbers
/// and booleans are read as texts, and a boolean is "1" or "0".
namespace pagemoor {

class ArrayNode;
class DictionaryNode;

/// A value of a property list, or an empty node for a missing value. The value belongs to its `Plist` and
/// must not be used after the `Plist` is deleted. A node is small, so it can be passed by value.
class PlistNode {
public:
    enum class Kind : std::uint8_t { None, String, Array, Dictionary };

    PlistNode() = default;
    PlistNode(pugi::xml_node_struct* element, Kind kind) : element(element), kind(kind) {}

    explicit operator bool() const { return element != nullptr; }
    bool isString() const { return kind == Kind::String; }
    bool isArray() const { return kind == Kind::Array; }
    bool isDictionary() const { return kind == Kind::Dictionary; }

    /// Returns the text of a string, number or boolean. Returns an empty text for arrays and dictionaries.
    /// The text ends with a zero byte.
    std::string_view getValue() const;
    /// Returns the value as an array, or an empty node if it is not an array.
    ArrayNode array() const;
    /// Returns the value as a dictionary, or an empty node if it is not a dictionary.
    DictionaryNode dictionary() const;

protected:
    friend class Plist;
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
    /// A part of a dictionary that is ignored when the file is read: a key without a value, a value without a
    /// key, or an unknown tag. If a key is followed by an unknown tag instead of a value, `key` and `tag` are
    /// both set.
    struct IgnoredPart {
        std::string_view key, tag;
        PlistNode value = {};
    };
    using IgnoredParts = std::vector<IgnoredPart>;
    /// Iterates over the entries in the order of the file.
    class Iterator {
    public:
        explicit Iterator(pugi::xml_node_struct* first, IgnoredParts* ignoredParts = nullptr);
        const Entry& operator*() const { return entry; }
        Iterator& operator++();
        bool operator==(const Iterator& other) const { return next == other.next; }

    private:
        void advanceToEntry(pugi::xml_node_struct* searchStart);
        pugi::xml_node_struct* next = nullptr;
        IgnoredParts* ignoredParts; ///< receives the ignored parts of the dictionary, or null
        Entry entry;
    };
    Iterator begin() const { return Iterator(getFirst()); }
    /// Starts an iteration that also adds the ignored parts of the dictionary to `ignoredParts`.
    Iterator begin(IgnoredParts& ignoredParts) const { return Iterator(getFirst(), &ignoredParts); }
    Iterator end() const { return Iterator(nullptr); }

    /// Returns the value of a key, or an empty node. If the key occurs several times, the last value is used.
    PlistNode getNode(std::string_view key) const;
    bool isString(std::string_view key) const { return getNode(key).isString(); }
    DictionaryNode getDictionary(std::string_view key) const;
    ArrayNode getArray(std::string_view key) const;

    /// The next three functions return the value of a key. If the key is missing, they return the default
    /// value and also add it to the document.
    std::string getStringValue(std::string_view key, std::string_view defaultValue = "") const;
    int getIntValue(std::string_view key, int defaultValue = 0) const;
    float getFloatValue(std::string_view key, float defaultValue = 0) const;

    /// Adds a key with a text, or replaces the old value of the key. The next two functions do the same with
    /// an empty dictionary or array.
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
    /// Returns the names of unknown tags in the array. Such tags are ignored when the array is read.
    std::vector<std::string_view> findIgnoredTags() const;

    void addString(std::string_view text) const;
    DictionaryNode addDictionary() const;
};

class Plist {
public:
    Plist();
    ~Plist();
    Plist(Plist&&) noexcept;
    Plist& operator=(Plist&&) noexcept;

    /// Reads a property list from a file. If this fails, logs the reason and returns false.
    bool open(const std::string& path);
    bool parse(std::string_view text);
    /// Replaces the content by an empty property list.
    void newPlist();

    /// Returns the dictionary at the root of the file. If the root is an array, returns its first element.
    /// Returns an empty node if the file contains no dictionary there.
    DictionaryNode getRootNode() const;
    /// Returns the line of the file in which an element begins, or 0 if the line is unknown. The lines of
    /// UTF-8 files are known if book authors read the log.
    int getLine(PlistNode node) const;

    /// Writes the property list to a file. The keys of each dictionary are sorted. If the file cannot be
    /// written, returns false and keeps the old file.
    bool saveTo(const std::string& path) const;

private:
    std::unique_ptr<pugi::xml_document> document;
    std::vector<std::ptrdiff_t> lineEnds; ///< the positions of all line breaks in the file
};

} // namespace pagemoor
