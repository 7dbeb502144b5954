/*
 * A sprite with its own record name and no additional fields.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOLargeBanner : public DTOSprite {
    RECORD(DTOLargeBanner, DTOSprite, "Large Banner")
};

} // namespace pagemoor
