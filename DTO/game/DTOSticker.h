#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOSticker : public DTOSprite {
    RECORD(DTOSticker, DTOSprite, "Stickers")
    FIELD(int, Distance, "Distance") ///< the vertical distance to the next row of stickers
    FIELD(float, ScaleWhenPositioning, "Scale When Positioning") ///< without effect
    /// The image of the sticker on the page. If it is empty, the sticker keeps the image that it has in the
    /// palette.
    FIELD(std::string, StickerImagePath, "Sticker Image Path")
    OWNED(DTOShape, DtoLargeShape, "Large Shape") ///< replaces "Shape" if there is a "Sticker Image Path"
};

} // namespace pagemoor
