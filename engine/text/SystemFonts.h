#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The font files that the device brings along.
namespace engine::systemFonts {

/// The file of a family or face, as "Open Sans" or "Open Sans Bold"; empty when it is not installed.
std::string find(std::string_view name);

/// Faces for what others lack, the best first, in bold where there is such a face. The first one also stands
/// in for families that are not installed.
std::vector<std::string> standard(bool bold = false);

} // namespace engine::systemFonts
