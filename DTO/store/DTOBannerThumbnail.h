#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOBannerThumbnail : public DTOSprite {
    RECORD(DTOBannerThumbnail, DTOSprite, "Banner Thumbnail")
};

} // namespace pagemoor
