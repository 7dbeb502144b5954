/*
 * Translates between the texts of a book file and the typed values of record fields. Each `read`
 * overload takes the text of a plist node and changes its argument only if there is something to
 * convert, so a caller can put a default there first. Lists of numbers and points first go through
 * the `Strings` overload, which accepts both stored forms, and are then converted one by one. The
 * `write` overloads go the other way, and those for lists build on `join`.
 */
#include "format/Values.h"

#include "utility/CharEncode.h"
#include "utility/KIVException.h"
#include "utility/Log.h"
#include "utility/Numbers.h"
#include "utility/PMStringUtil.h"

namespace pagemoor::values {

using kiv::util::CharEncode;
using kiv::util::toFloat;
using kiv::util::toInt;

namespace {

constexpr char separator = ';';
// The position of a name is the number of its `BodyType`, because `read` and `write` cast between
// the two. The order must match the enum.
constexpr std::string_view bodyTypes[] = {"static", "kinematic", "dynamic"};

template <class Numbers, class Convert>
void readNumbers(PlistNode node, Numbers& value, Convert convert) {
    Strings texts;
    read(node, texts);
    if (texts.empty()) return;
    value.clear();
    for (const auto& text : texts) value.push_back(convert(text));
}

void readColor(PlistNode node, auto& value, auto parse) {
    auto text = node.getValue();
    if (text.empty()) return;
    if (!isColor(text))
        throw kiv::util::KIVException(
            '"' + std::string(text) +
            "\" is not a colour. Write a colour as red, green and blue, for example 255;243;214");
    value = parse(text, separator);
}

template <class List>
std::string join(const List& list) {
    std::string text;
    for (const auto& value : list) text += write(value) + separator;
    return text;
}

// `join` puts a ";" after every element, but points and colours are stored without the last one:
// "255;243;214;" becomes "255;243;214". The list must not be empty, or `pop_back` has nothing to
// remove.
std::string joinNumbers(std::initializer_list<int> list) {
    std::string text = join(list);
    text.pop_back();
    return text;
}

} // namespace

void read(PlistNode node, int& value) {
    if (auto text = node.getValue(); !text.empty()) value = toInt(text);
}

void read(PlistNode node, bool& value) {
    // The old value goes in as 0 or 1, so it survives a missing text. Any number other than 0
    // means true.
    int number = value;
    read(node, number);
    value = number != 0;
}

void read(PlistNode node, std::uint16_t& value) {
    int number = value;
    read(node, number);
    value = std::uint16_t(number);
}

void read(PlistNode node, float& value) {
    if (auto text = node.getValue(); !text.empty()) value = toFloat(text);
}

void read(PlistNode node, std::string& value) {
    if (auto text = node.getValue(); !text.empty()) value = CharEncode::decodeBookText(text);
}

void read(PlistNode node, Point& value) {
    auto text = node.getValue();
    if (text.empty()) return;
    Ints numbers = PMStringUtil::ParseVectorOfInts(text, separator);
    // Exactly two coordinates are used below: "12" becomes (12, 0), and a third number is dropped.
    numbers.resize(2);
    value = {float(numbers[0]), float(numbers[1])};
}

bool isColor(std::string_view text) { return PMStringUtil::Split(text, separator).size() >= 3; }

void read(PlistNode node, Color3& value) { readColor(node, value, PMStringUtil::ParseColor3B); }
void read(PlistNode node, Color4& value) { readColor(node, value, PMStringUtil::ParseColor4B); }

void read(PlistNode node, BodyType& value) {
    std::string text(node.getValue());
    std::string name = PMStringUtil::ToLowerCase(text);
    // A name in any case and a plain number are both accepted: "Kinematic" and "1" give the same
    // type. Other text is logged and leaves the value as it was.
    for (int i = 0; i < 3; ++i)
        if (name == bodyTypes[i] || text == std::to_string(i)) return void(value = BodyType(i));
    if (!text.empty())
        kiv::util::log::Log::WriteError(
            "The type of a physics body must be static, kinematic or dynamic, and not \"" + text + "\"");
}

void read(PlistNode node, Strings& value) {
    Strings texts;
    // Elements of an array are not split, so they may contain ";" themselves, as points do.
    for (PlistNode element : node.array()) texts.push_back(CharEncode::decodeBookText(element.getValue()));
    // References such as "&#225;" also end with ";", so they are converted before the text is split.
    if (node.isString()) texts = PMStringUtil::Split(CharEncode::decodeBookText(node.getValue()), separator);
    if (!texts.empty()) value = std::move(texts);
}

void read(PlistNode node, Ints& value) { readNumbers(node, value, toInt); }
void read(PlistNode node, Floats& value) { readNumbers(node, value, toFloat); }

void read(PlistNode node, Points& value) {
    Strings texts;
    read(node, texts);
    if (texts.empty()) return;
    value.clear();
    // Points are stored as an array with "x;y" in each element, or as one flat list of numbers.
    // The first element decides for the whole list.
    if (texts.front().find(separator) != std::string::npos) {
        for (const auto& text : texts) {
            Floats numbers = PMStringUtil::ParseVectorOfFloats(text, separator);
            numbers.resize(2);
            value.push_back({numbers[0], numbers[1]});
        }
        return;
    }
    // Takes the numbers in pairs: "10;20;30;40;" gives (10, 20) and (30, 40). A last number
    // without a partner is ignored, and so is an empty part after the final ";".
    for (std::size_t i = 1; i < texts.size(); i += 2)
        value.push_back({toFloat(texts[i - 1]), toFloat(texts[i])});
}

std::string write(bool value) { return value ? "1" : "0"; }
std::string write(int value) { return std::to_string(value); }
std::string write(std::uint16_t value) { return std::to_string(value); }
std::string write(float value) { return kiv::util::toText(value); }
std::string write(const std::string& value) { return value; }
std::string write(Point value) { return joinNumbers({toInt(write(value.x)), toInt(write(value.y))}); }
std::string write(Color3 value) { return joinNumbers({value.r, value.g, value.b}); }
std::string write(Color4 value) { return joinNumbers({value.r, value.g, value.b, value.a}); }
std::string write(BodyType value) { return std::string(bodyTypes[int(value)]); }
std::string write(const Strings& value) { return join(value); }
std::string write(const Ints& value) { return join(value); }
std::string write(const Floats& value) { return join(value); }
std::string write(const Points& value) { return join(value); }

} // namespace pagemoor::values
