#pragma once

#include "utility/Geometry.h"

#include <string_view>

/// Parses points, sizes and rectangles from sprite sheets and shape files. The forms are "{x,y}",
/// "{width,height}" and "{{x,y},{width,height}}". Spaces are allowed between all parts. If a text is invalid,
/// all values of the result are 0.
namespace kiv::math {

Rect toRect(std::string_view text);
Point toPoint(std::string_view text);
Size toSize(std::string_view text);

} // namespace kiv::math
