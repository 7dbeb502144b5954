#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The thumbnail of a page in the sliding menu.
class DTOThumbnail : public DTO {
    RECORD(DTOThumbnail, DTO, "Thumbnail List")
    FIELD(std::string, ThumbnailImage, "Thumbnail Image")
    FIELD(int, ThumbnailOpacity, "Thumbnail Opacity", 255)
    FIELD(int, PositionX, "Position X")
    FIELD(int, PositionY, "Position Y")
};

} // namespace pagemoor
