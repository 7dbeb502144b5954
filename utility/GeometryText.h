#pragma once

#include "utility/Geometry.h"

#include <string_view>

/// Geometry as sheets and shape files spell it: "{{x,y},{width,height}}", "{x,y}" and "{width,height}", with
/// blanks anywhere. Anything else is all zeros.
namespace kiv::math {

Rect toRect(std::string_view text);
Point toPoint(std::string_view text);
Size toSize(std::string_view text);

} // namespace kiv::math
