#pragma once

#include "engine/picture/Texture.h"

/// Screenshots for transitions between scenes. They stay on the graphics card. Their two textures are reused,
/// because creating a texture takes longer than a frame.
namespace engine::screenshots {

enum ScreenshotSlot { OldScene, NewScene };

/// Creates the textures for frames of this size, if they do not exist yet.
void createScreenshotTextures(Size frame);
/// Takes a screenshot of everything that is drawn in the current frame so far. Between two frames, the
/// screenshot shows the last frame. Returns null before the first frame.
Ptr<Texture> takeScreenshot(ScreenshotSlot which);
/// Returns false if no screenshot was taken, or if it was lost with the GL context.
bool hasScreenshot(ScreenshotSlot which);

} // namespace engine::screenshots
