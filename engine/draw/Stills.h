#pragma once

#include "engine/picture/Texture.h"

/// Pictures of the frame that stay on the card for a while. There are two, used again and again: a new one
/// takes longer than a frame.
namespace engine::stills {

enum Which { Leaving, Coming };

/// Room for frames of this size, if there is none yet.
void prepare(Size frame);
/// What the frame under way shows by now, or else the last whole one. Null before the first.
Ptr<Texture> keep(Which which);
/// False once the GL context was lost, and the picture with it.
bool isKept(Which which);

} // namespace engine::stills
