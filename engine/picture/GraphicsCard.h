#pragma once

/// Functions that depend on the graphics card. They must be called on the drawing thread.
namespace engine::graphicsCard {

/// Returns the largest width and height of a texture. The result is not larger than `Image::maxSide`.
int getMaxTextureSide();
/// Returns whether OpenGL ES 3 is available. Many drivers provide it even if version 2 was requested.
bool hasOpenGles3();
/// Returns the number of mipmap levels that a texture can have: its full size and ever smaller copies. The
/// result is 1 if the graphics card does not support mipmaps for this size. Old cards support only powers of
/// two.
int countMipmapLevels(int width, int height);
/// Creates an empty texture, binds it and returns its GL id. OpenGL uses only the first mipmap level until
/// the caller changes the filter of the texture.
unsigned createTexture(int width, int height, int mipmapLevels = 1, bool hasAlpha = true);

} // namespace engine::graphicsCard
