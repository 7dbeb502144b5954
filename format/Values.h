#pragma once

#include "DTO/Record.h"
#include "utility/Plist.h"

#include <string>

/// Conversions between the values of fields and their texts in a book file. If the file contains no text for
/// a field, `read` does not change the value.
namespace pagemoor::values {

void read(PlistNode node, bool& value);
void read(PlistNode node, int& value);
void read(PlistNode node, std::uint16_t& value);
void read(PlistNode node, float& value);
void read(PlistNode node, std::string& value);
void read(PlistNode node, Point& value);
/// The next two functions throw a `KIVException` if the text has fewer than three parts.
void read(PlistNode node, Color3& value);
void read(PlistNode node, Color4& value);
void read(PlistNode node, BodyType& value);
/// A list is stored as one text with ";" between the elements, or as an array of texts.
void read(PlistNode node, Strings& value);
void read(PlistNode node, Ints& value);
void read(PlistNode node, Floats& value);
void read(PlistNode node, Points& value);

bool isColor(std::string_view text);

std::string write(bool value);
std::string write(int value);
std::string write(std::uint16_t value);
std::string write(float value);
std::string write(const std::string& value);
/// Removes the decimals of the coordinates, because book files store points as whole numbers.
std::string write(Point value);
std::string write(Color3 value);
std::string write(Color4 value);
std::string write(BodyType value);
std::string write(const Strings& value);
std::string write(const Ints& value);
std::string write(const Floats& value);
std::string write(const Points& value);

} // namespace pagemoor::values
