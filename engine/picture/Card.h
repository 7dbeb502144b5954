#pragma once

/// What the graphics card can hold. For the thread that draws.
namespace engine::card {

bool fits(int width, int height);
/// Whether it speaks version 3, which many do when asked for 2.
bool isVersion3();
/// How many sizes a texture may have: its own, and ever smaller ones. The oldest cards shrink only pictures
/// whose sides are powers of two.
int countSizes(int width, int height);
/// The GL name of a new texture with room for so many sizes, which is bound. The smaller ones are not read
/// before the texture says so.
unsigned makeTexture(int width, int height, int sizes = 1, bool hasAlpha = true);

} // namespace engine::card
