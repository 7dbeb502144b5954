#pragma once

#include "engine/scene/Sprite.h"

/// How a photo from the device's camera, and the preview before it, lie on the page.
namespace pagemoor {

/// Turns a picture upright by so many degrees clockwise, and lets it fill the screen along the side that the
/// book is fitted to. What the front camera sees is shown as in a mirror.
void adjustPhotoSizeAndScale(engine::Sprite& photo, int angle, bool mirrored);
/// Where the preview begins on the screen.
engine::Point getCameraOffset();

} // namespace pagemoor
