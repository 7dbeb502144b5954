#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// A part of a JSON text that was parsed once, for long texts and those in which something is looked for.
/// Members read as those of a `JSONUtil`, which also changes texts.
class JSONValue {
public:
    /// Nothing, as every missing member.
    JSONValue() = default;
    /// Nothing when it is no JSON; the log tells where it breaks off.
    static JSONValue parse(const std::string& json);

    /// Whether it is there, and not null.
    explicit operator bool() const { return value != nullptr; }
    bool isString() const;
    bool isArray() const;
    JSONValue operator[](std::string_view key) const;
    /// The elements of an array, without nulls.
    std::vector<JSONValue> getItems() const;

    /// Numbers and switches spelled out, objects and arrays as JSON; empty for nothing.
    std::string getText() const;
    bool isTrue() const { return getText() == "true"; }
    /// Whatever number the text begins with.
    int getInt() const;

private:
    JSONValue(std::shared_ptr<const void> document, const void* value);

    std::shared_ptr<const void> document; // what the value lies in
    const void* value = nullptr;
};

} // namespace pagemoor
