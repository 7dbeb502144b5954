#pragma once

#include "engine/Sprite.h"

/// How a photo from the device's camera, and the preview before it, lie on the page.
namespace pagemoor {

/// Fills the screen along the side that the book is fitted to.
float getPhotoScale(const engine::Sprite& photo);
/// Scales the photo, and turns it upright.
void adjustPhotoSizeAndScale(engine::Sprite& photo);
/// Where the preview begins on the screen.
engine::Point getCameraOffset();

} // namespace pagemoor
