#include "utility/JSONUtil.h"

#include "utility/JSONValue.h"
#include "utility/Log.h"
#include "utility/Numbers.h"
#include "utility/StringUtil.h"

#include <algorithm>
#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/writer.h>

namespace pagemoor {

using kiv::util::StringUtil;
using rapidjson::Document;
using rapidjson::Value;

namespace {

/// The maximum nesting depth of a text. The JSON library is recursive, so a deeper text could cause a stack
/// overflow.
constexpr int maxDepth = 200;

/// Returns the position of the first value that is nested too deeply, or 0 if there is none.
std::size_t findTooDeepValue(const std::string& json) {
    int depth = 0;
    bool inString = false;
    for (std::size_t i = 0; i < json.size(); ++i) {
        char c = json[i];
        if (c == '"') inString = !inString;
        if (c == '\\') ++i;
        if (inString) continue;
        if (c == '[' || c == '{') ++depth;
        if (c == ']' || c == '}') --depth;
        if (depth > maxDepth) return i;
    }
    return 0;
}

struct ParseError {
    const char* reason = nullptr; ///< null if the text is valid JSON
    std::size_t position = 0;
};

ParseError tryToParse(const std::string& json, Document& document) {
    if (std::size_t position = findTooDeepValue(json)) return {"Nested too deeply.", position};
    if (!document.Parse(json.data(), json.size()).HasParseError()) return {};
    auto error = document.GetParseError();
    const std::size_t position = document.GetErrorOffset();
    // If a closing quotation mark is missing, RapidJSON reports the end of the line as an invalid escape
    // character.
    if (error == rapidjson::kParseErrorStringEscapeInvalid &&
        (json[position] == '\n' || json[position] == '\r'))
        error = rapidjson::kParseErrorStringMissQuotationMark;
    return {rapidjson::GetParseError_En(error), position};
}

bool parse(const std::string& json, Document& document) {
    const auto [reason, position] = tryToParse(json, document);
    if (!reason) return true;
    kiv::util::log::Log::Write(kiv::util::log::LogError, "JSONUtil::parseError: " + std::string(reason) +
                                                             " At byte " + std::to_string(position) + " (" +
                                                             std::to_string(json.size()) + " bytes)");
    return false;
}

/// Parses a text and returns whether it is valid JSON. An empty text is invalid, but is not logged as an
/// error.
bool read(const std::string& json, Document& document) { return !json.empty() && parse(json, document); }

bool isJson(const std::string& json) {
    Document document;
    return !tryToParse(json, document).reason;
}

std::string restoreEscapeSequences(const std::string& json) {
    if (StringUtil::IndexOf(json, "BARRA_") < 0) return json;
    std::string cleaned = json;
    for (const char* letter : {"t", "n", "u", "U"})
        cleaned = StringUtil::Replace(cleaned, std::string("BARRA_") + letter, std::string("\\") + letter);
    // Some senders write "BARRA_" instead of a backslash. If only the original text is valid JSON, "BARRA_"
    // is a normal part of the text, and the original text is returned.
    return isJson(cleaned) || !isJson(json) ? cleaned : json;
}

std::string write(const Value& value) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer writer(buffer);
    value.Accept(writer);
    return {buffer.GetString(), buffer.GetSize()};
}

std::string asText(const Value& value) {
    if (value.IsNull()) return {};
    if (value.IsString()) return {value.GetString(), value.GetStringLength()};
    if (value.IsDouble()) return kiv::util::toText(value.GetDouble());
    return write(value);
}

Value createStringValue(const std::string& text, Document& owner) {
    return Value(text.data(), rapidjson::SizeType(text.size()), owner.GetAllocator());
}

void setMember(Document& document, const std::string& key, Value value) {
    Value name = createStringValue(key, document);
    while (document.RemoveMember(name)) { // received texts may contain a name twice
    }
    document.AddMember(name, value, document.GetAllocator());
}

const Value* findMember(const Value& object, std::string_view key) {
    if (!object.IsObject()) return nullptr;
    auto readMember = object.FindMember(Value(rapidjson::StringRef(key.data(), key.size())));
    return readMember == object.MemberEnd() ? nullptr : &readMember->value;
}

/// Reads a member as text and converts it. Returns `missing` if there is no such member.
template <class T, class Convert>
T member(const std::string& json, const std::string& key, const T& missing, Convert convert) {
    Document document;
    if (!read(json, document)) return missing;
    const Value* value = findMember(document, key);
    return value ? T(convert(asText(*value))) : missing;
}

bool isTrue(const std::string& text) { return text == "true"; }

/// Parses a text, changes it with `edit` and writes it back. The text stays unchanged if `edit` returns
/// false, for example because the root is an array instead of an object.
template <class Edit>
void editDocument(std::string& json, const char* whenEmpty, Edit edit) {
    Document document;
    if (parse(json.empty() ? whenEmpty : json, document) && edit(document))
        json = restoreEscapeSequences(write(document));
}

} // namespace

JSONUtil::JSONUtil(const std::string& text) : jsonText(restoreEscapeSequences(text)) {}

std::string JSONUtil::describeMistake(const std::string& json) {
    Document document;
    const auto [reason, position] = tryToParse(json, document);
    if (!reason) return document.IsObject() ? "" : "the text is not a JSON object";
    const auto line = 1 + std::count(json.begin(), json.begin() + std::ptrdiff_t(position), '\n');
    return "invalid JSON in line " + std::to_string(line) + ": " + reason;
}

std::string JSONUtil::toString() const {
    Document document;
    return read(jsonText, document) ? write(document) : "";
}

bool JSONUtil::isArray() const {
    Document document;
    return read(jsonText, document) && document.IsArray();
}

bool JSONUtil::isObject() const {
    Document document;
    return read(jsonText, document) && document.IsObject();
}

bool JSONUtil::isValidJson() const {
    Document document;
    return read(jsonText, document) && (document.IsObject() || document.IsArray());
}

bool JSONUtil::hasMember(const std::string& key) const {
    return member(jsonText, key, false, [](const std::string&) { return true; });
}

std::string JSONUtil::getString(const std::string& key) const { return optString(key, ""); }
int JSONUtil::getInt(const std::string& key) const { return optInt(key, 0); }
float JSONUtil::getFloat(const std::string& key) const { return optFloat(key, 0); }
double JSONUtil::getDouble(const std::string& key) const { return optDouble(key, 0); }
bool JSONUtil::getBool(const std::string& key) const { return optBool(key, false); }

std::string JSONUtil::optString(const std::string& key, const std::string& defaultValue) const {
    return member(jsonText, key, defaultValue, [](const std::string& value) { return value; });
}
int JSONUtil::optInt(const std::string& key, int defaultValue) const {
    return member(jsonText, key, defaultValue, kiv::util::toInt);
}
unsigned JSONUtil::optUInt(const std::string& key, unsigned defaultValue) const {
    return member(jsonText, key, defaultValue, kiv::util::toUInt64);
}
std::int64_t JSONUtil::optInt64(const std::string& key, std::int64_t defaultValue) const {
    return member(jsonText, key, defaultValue, kiv::util::toInt64);
}
std::uint64_t JSONUtil::optUInt64(const std::string& key, std::uint64_t defaultValue) const {
    return member(jsonText, key, defaultValue, kiv::util::toUInt64);
}
float JSONUtil::optFloat(const std::string& key, float defaultValue) const {
    return member(jsonText, key, defaultValue, kiv::util::toFloat);
}
double JSONUtil::optDouble(const std::string& key, double defaultValue) const {
    return member(jsonText, key, defaultValue, kiv::util::toDouble);
}
bool JSONUtil::optBool(const std::string& key, bool defaultValue) const {
    return member(jsonText, key, defaultValue, isTrue);
}

std::vector<std::string> JSONUtil::optArray(const std::string& key) const {
    Document document;
    if (!read(jsonText, document)) return {};
    const Value* value = findMember(document, key);
    if (!value || value->IsNull()) return {};
    if (!value->IsArray()) return {asText(*value)};
    std::vector<std::string> elements;
    for (const Value& element : value->GetArray()) elements.push_back(write(element));
    return elements;
}

std::vector<std::string> JSONUtil::getItemsFromArray() const {
    Document document;
    if (!read(jsonText, document) || !document.IsArray()) return {};
    std::vector<std::string> items;
    for (const Value& element : document.GetArray())
        if (!element.IsNull()) items.push_back(asText(element));
    return items;
}

void JSONUtil::putString(const std::string& key, const std::string& value) {
    editDocument(jsonText, "{}", [&](Document& document) {
        if (document.IsObject()) setMember(document, key, createStringValue(value, document));
        return document.IsObject();
    });
}

void JSONUtil::putDouble(const std::string& key, double value) { putString(key, kiv::util::toText(value)); }

void JSONUtil::putObject(const std::string& key, const std::string& json) {
    Document added;
    if (!parse(restoreEscapeSequences(json), added)) return;
    editDocument(jsonText, "{}", [&](Document& document) {
        if (document.IsObject() && (added.IsObject() || added.IsArray()))
            setMember(document, key, Value(added, document.GetAllocator()));
        return document.IsObject();
    });
}

void JSONUtil::addValueToArray(const std::string& json) {
    Document added;
    if (!parse(restoreEscapeSequences(json), added)) return;
    editDocument(jsonText, "[]", [&](Document& document) {
        if (!document.IsArray()) return false;
        if (added.IsObject() || added.IsArray())
            document.PushBack(Value(added, document.GetAllocator()), document.GetAllocator());
        return true;
    });
}

void JSONUtil::removeItemAtIndex(int index) {
    if (jsonText.empty()) return;
    editDocument(jsonText, "[]", [&](Document& document) {
        if (!document.IsArray()) return false;
        if (index >= 0 && rapidjson::SizeType(index) < document.Size())
            document.Erase(document.Begin() + index);
        return true;
    });
}

// --- JSONValue

namespace {

const Value& valueOf(const void* value) { return *static_cast<const Value*>(value); }

} // namespace

JSONValue::JSONValue(std::shared_ptr<const void> document, const void* value)
    : document(std::move(document)), parsedValue(valueOf(value).IsNull() ? nullptr : value) {}

JSONValue JSONValue::parse(const std::string& json) {
    auto document = std::make_shared<Document>();
    if (!read(restoreEscapeSequences(json), *document)) return {};
    const Value* root = document.get();
    return {std::move(document), root};
}

bool JSONValue::isString() const { return parsedValue && valueOf(parsedValue).IsString(); }
bool JSONValue::isArray() const { return parsedValue && valueOf(parsedValue).IsArray(); }

JSONValue JSONValue::operator[](std::string_view key) const {
    const Value* member = parsedValue ? findMember(valueOf(parsedValue), key) : nullptr;
    return member ? JSONValue(document, member) : JSONValue();
}

std::vector<JSONValue> JSONValue::getItems() const {
    std::vector<JSONValue> items;
    if (isArray())
        for (const Value& item : valueOf(parsedValue).GetArray())
            if (!item.IsNull()) items.push_back({document, &item});
    return items;
}

std::string JSONValue::getText() const { return parsedValue ? asText(valueOf(parsedValue)) : ""; }
int JSONValue::getInt() const { return kiv::util::toInt(getText()); }

} // namespace pagemoor
