#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that fades away after a while, if a "New Sprite" makes it.
class DTOSpriteFadeOut : public DTOSprite {
    RECORD(DTOSpriteFadeOut, DTOSprite, "Sprite Fade Out")
    FIELD(float, DeltaScale, "Delta Scale")
    FIELD(float, LifeTime, "Life Time", 10)
};

} // namespace pagemoor
