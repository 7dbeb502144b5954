#pragma once

#include "engine/scene/Sprite.h"

/// Functions that position a photo from the device's camera, and the live picture of the camera.
namespace pagemoor {

/// Rotates a photo clockwise by `angle` degrees, so that it is upright, and scales it to the width or the
/// height of the screen. With `mirrored`, the photo is mirrored like the live picture of the front camera.
void adjustPhotoSizeAndScale(engine::Sprite& photo, int angle, bool mirrored);
/// Returns the screen position of the corner at which the live picture of the camera begins.
engine::Point getCameraOffset();

} // namespace pagemoor
