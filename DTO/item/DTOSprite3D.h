#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An image that is rotated in three dimensions.
class DTOSprite3D : public DTOPageItem {
    RECORD(DTOSprite3D, DTOPageItem, "Sprite 3D")
    FIELD(std::string, ImagemPath, "Image Path")
    FIELD(float, Yaw, "Yaw")
    FIELD(float, Pitch, "Pitch")
    FIELD(float, Roll, "Roll")
    FIELD(float, ZDistance, "Distance Z")
    FIELD(bool, MirrorImage, "Mirror Image")
};

} // namespace pagemoor
