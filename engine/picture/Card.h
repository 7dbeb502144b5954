#pragma once

#include <cstdint>

/// What any thread with a GL context may do; textures themselves belong to the one that draws.
namespace engine::card {

/// There is no card. Then only the thread that draws may do anything here.
bool isPlayedByProcessor();
bool fits(int width, int height);
/// The oldest cards shrink only pictures whose sides are powers of two.
bool canShrink(int width, int height);
/// The GL name of a new texture, with these RGBA rows, or with none and perhaps no alpha. It is
/// bound.
unsigned makeTexture(int width, int height, const std::uint8_t* pixels, bool hasAlpha = true);
/// Nobody uses it any more.
void dropTexture(unsigned name, int width, int height);
/// All went with their context.
void forgetTextures();

} // namespace engine::card
