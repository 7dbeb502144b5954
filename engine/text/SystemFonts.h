#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The font files that are installed on the device.
namespace engine::systemFonts {

/// Returns the file of a font such as "Open Sans" or "Open Sans Bold". The result is empty if the font is not
/// installed.
std::string find(std::string_view name);

/// Returns the fonts that are used for characters which another font lacks, in the order of preference. If
/// `bold` is true, bold fonts are returned where they exist. The first font also replaces fonts that are not
/// installed.
std::vector<std::string> getFallbackFonts(bool bold = false);

/// Returns the files of all installed fonts. Bold fonts come first if `bold` is true, otherwise last.
std::vector<std::string> getAllFonts(bool bold);

} // namespace engine::systemFonts
