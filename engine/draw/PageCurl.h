#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

/// Draws a page on its way off the pile: it rolls up from the lower right corner and leaves to the left. At
/// progress 0 it lies flat and covers everything, at 1 it is gone. `page` is the page's place on the screen,
/// `corners` where that lies in its picture (lower left and upper right, as fractions with y down).
void drawPageCurl(Renderer& renderer, Texture* picture, const Rect& page, const Point (&corners)[2],
                  float progress);

} // namespace engine
