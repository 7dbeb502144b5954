#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

/// Draws one frame of a page curl: the page rolls up from its lower right corner and disappears to the left.
/// At `progress` 0 the page is flat and covers the screen. At 1 it has disappeared.
///
/// `page` is the rectangle of the page on the screen. `corners` are the texture coordinates of its lower left
/// and upper right corner in `picture`.
void drawPageCurl(Renderer& renderer, Texture* picture, const Rect& page, const Point (&corners)[2],
                  float progress);

} // namespace engine
