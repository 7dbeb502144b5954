#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// A value in a JSON text. The text is parsed only once, so this class is faster than `JSONUtil` for long
/// texts or many members. It cannot change the text. Values are converted in the same way as in `JSONUtil`.
class JSONValue {
public:
    /// Creates an empty value, which stands for a missing member.
    JSONValue() = default;
    /// Parses a text. If the text is not valid JSON, logs the position of the error and returns an empty
    /// value.
    static JSONValue parse(const std::string& json);

    /// Returns whether the value exists and is not null.
    explicit operator bool() const { return parsedValue != nullptr; }
    bool isString() const;
    bool isArray() const;
    JSONValue operator[](std::string_view key) const;
    /// Returns the elements of an array, without null elements.
    std::vector<JSONValue> getItems() const;

    /// Returns the value as text. Objects and arrays are returned as JSON. A missing value gives an empty
    /// text.
    std::string getText() const;
    bool isTrue() const { return getText() == "true"; }
    /// Parses the number at the beginning of the text. Returns 0 if there is none.
    int getInt() const;

private:
    JSONValue(std::shared_ptr<const void> document, const void* value);

    std::shared_ptr<const void> document; // keeps the parsed text alive
    const void* parsedValue = nullptr;
};

} // namespace pagemoor
