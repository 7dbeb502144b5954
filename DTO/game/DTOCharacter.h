#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A sprite that shows another image when it is destroyed.
class DTOCharacter : public DTOSprite {
    RECORD(DTOCharacter, DTOSprite, "Character")
    FIELD(std::string, DestroyImage, "Destroy Image")
    FIELD(std::string, ForeverAnimationId, "Forever Animation Id") ///< without effect
    FIELD(std::string, DestroyAnimationId, "Destroy Animation Id") ///< without effect
};

} // namespace pagemoor
