#pragma once

#include "utility/Geometry.h"
#include "utility/Ptr.h"

/// Makes the basic types available in the engine's namespace.
namespace engine {

using kiv::math::Affine;
using kiv::math::Color3;
using kiv::math::Color4;
using kiv::math::Point;
using kiv::math::Rect;
using kiv::math::Size;
using kiv::util::make;
using kiv::util::Ptr;
using kiv::util::WeakPtr;

} // namespace engine
