#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that fades out after its "Life Time". It must be created by a "New Sprite" action.
class DTOSpriteFadeOut : public DTOSprite {
    RECORD(DTOSpriteFadeOut, DTOSprite, "Sprite Fade Out")
    FIELD(float, DeltaScale, "Delta Scale") ///< the greatest random difference from "Scale"
    FIELD(float, LifeTime, "Life Time", 10)
};

} // namespace pagemoor
