#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace pagemoor {

/// A JSON text with typed access to its members: the store's replies, and the records that the app keeps.
/// Nothing stays parsed between calls, so the text is always whole. A text that is no JSON has no members and
/// cannot be changed; the log tells where it breaks off, never what it holds.
class JSONUtil {
public:
    JSONUtil() = default;
    /// "BARRA_n" and its kin stand for escapes that some senders cannot write.
    explicit JSONUtil(const std::string& text);

    /// Compact; empty when it is no JSON.
    std::string toString() const;
    bool isArray() const;
    bool isObject() const;
    /// An object or an array.
    bool isValidJson() const;
    bool hasMember(const std::string& key) const;

    // --- Members as texts: numbers and switches are spelled out, objects and arrays are JSON again. What is
    // missing or null is empty, and the number types read whatever the text begins with.
    std::string getString(const std::string& key) const;
    int getInt(const std::string& key) const;
    float getFloat(const std::string& key) const;
    double getDouble(const std::string& key) const;
    bool getBool(const std::string& key) const;

    // --- The same, with an answer for missing members
    std::string optString(const std::string& key, const std::string& missing) const;
    int optInt(const std::string& key, int missing) const;
    unsigned optUInt(const std::string& key, unsigned missing) const;
    std::int64_t optInt64(const std::string& key, std::int64_t missing) const;
    std::uint64_t optUInt64(const std::string& key, std::uint64_t missing) const;
    float optFloat(const std::string& key, float missing) const;
    double optDouble(const std::string& key, double missing) const;
    bool optBool(const std::string& key, bool missing) const;

    /// The elements of a member, each as JSON; a member that is no array counts as its own only element.
    std::vector<std::string> optArray(const std::string& key) const;
    /// The elements of this text: strings as they are, the others as JSON, without nulls.
    std::vector<std::string> getItemsFromArray() const;

    // --- Changes. An empty text becomes an object or an array first. Numbers and switches are kept as
    // strings.
    /// Whatever had the name goes; the new member stands at the end.
    void putString(const std::string& key, const std::string& value);
    void putInt(const std::string& key, int value) { putString(key, std::to_string(value)); }
    void putUInt(const std::string& key, unsigned value) { putString(key, std::to_string(value)); }
    void putInt64(const std::string& key, std::int64_t value) { putString(key, std::to_string(value)); }
    void putUInt64(const std::string& key, std::uint64_t value) { putString(key, std::to_string(value)); }
    void putDouble(const std::string& key, double value);
    void putBool(const std::string& key, bool value) { putString(key, value ? "true" : "false"); }
    /// The same from the JSON of an object or an array. Anything else changes nothing.
    void putObject(const std::string& key, const std::string& json);
    void addValueToArray(const std::string& json);
    void removeItemAtIndex(int index);

private:
    std::string text;
};

} // namespace pagemoor
