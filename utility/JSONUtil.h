#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace pagemoor {

/// A JSON text with typed access to its members. It is used for records that the app saves. Every call parses
/// the whole text, so long texts should be read with `JSONValue`.
///
/// If the text is invalid, it has no members and cannot be changed, and the position of the error is logged.
/// The text itself is never logged, because it may contain personal data.
class JSONUtil {
public:
    JSONUtil() = default;
    /// Stores a JSON text and restores its escape sequences. This is necessary because some senders write
    /// "BARRA_n" instead of "\n".
    explicit JSONUtil(const std::string& text);

    /// Returns the first mistake in a text that should be a JSON object, and the line of the mistake. Returns
    /// an empty text if there is no mistake.
    static std::string describeMistake(const std::string& json);

    /// Returns the text in compact form, or an empty text if it is not valid JSON.
    std::string toString() const;
    bool isArray() const;
    bool isObject() const;
    /// Returns whether the text is a JSON object or array.
    bool isValidJson() const;
    bool hasMember(const std::string& key) const;

    // --- Values of members. `getString` converts every value: numbers and booleans to text, objects and
    // arrays to JSON. Functions such as `getInt` parse the number at the beginning of this text. For a
    // missing member, the result is an empty text, 0 or false
    std::string getString(const std::string& key) const;
    int getInt(const std::string& key) const;
    float getFloat(const std::string& key) const;
    double getDouble(const std::string& key) const;
    bool getBool(const std::string& key) const;

    // --- Values of members, with a default value for missing members
    std::string optString(const std::string& key, const std::string& defaultValue) const;
    int optInt(const std::string& key, int defaultValue) const;
    unsigned optUInt(const std::string& key, unsigned defaultValue) const;
    std::int64_t optInt64(const std::string& key, std::int64_t defaultValue) const;
    std::uint64_t optUInt64(const std::string& key, std::uint64_t defaultValue) const;
    float optFloat(const std::string& key, float defaultValue) const;
    double optDouble(const std::string& key, double defaultValue) const;
    bool optBool(const std::string& key, bool defaultValue) const;

    /// Returns the elements of an array, each as JSON. A value that is not an array is returned as the only
    /// element.
    std::vector<std::string> optArray(const std::string& key) const;
    /// Returns the elements if this text is an array. Strings are returned without quotes, and other elements
    /// as JSON. Null elements are left out.
    std::vector<std::string> getItemsFromArray() const;

    // --- Changes. If the text is empty, it first becomes an empty object or array. Numbers and booleans are
    // stored as strings
    /// Removes all members with the name `key`, then adds the new member at the end.
    void putString(const std::string& key, const std::string& value);
    void putInt(const std::string& key, int value) { putString(key, std::to_string(value)); }
    void putUInt(const std::string& key, unsigned value) { putString(key, std::to_string(value)); }
    void putInt64(const std::string& key, std::int64_t value) { putString(key, std::to_string(value)); }
    void putUInt64(const std::string& key, std::uint64_t value) { putString(key, std::to_string(value)); }
    void putDouble(const std::string& key, double value);
    void putBool(const std::string& key, bool value) { putString(key, value ? "true" : "false"); }
    /// Sets the member `key` to the object or array in `json`. If `json` contains another kind of value,
    /// nothing is changed.
    void putObject(const std::string& key, const std::string& json);
    void addValueToArray(const std::string& json);
    void removeItemAtIndex(int index);

private:
    std::string jsonText;
};

} // namespace pagemoor
