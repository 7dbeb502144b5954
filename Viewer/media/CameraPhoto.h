#pragma once

#include "engine/scene/Sprite.h"

/// Functions that position a photo from the device's camera, and the live picture of the camera.
namespace pagemoor {

/// Rotates a photo clockwise by `angle` degrees, so that it is upright. Then scales it like the pages of the
/// book, which fill either the width or the height of the screen. With `mirrored`, the photo is mirrored like
/// the live picture of the front camera.
void adjustPhotoSizeAndScale(engine::Sprite& photo, int angle, bool mirrored);
/// Returns the position at which the live picture of the camera begins on the screen, in pixels. `x` is the
/// left edge of the book, and `y` is 0.
engine::Point getCameraOffset();

} // namespace pagemoor
