#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A part of the page in which the reader takes a photo with the camera.
class DTOPhotoItem : public DTOPageItem {
    RECORD(DTOPhotoItem, DTOPageItem, "Photo Item")
    /// The lower left corner of the photo on the page.
    FIELD(float, AnchorPointX, "Anchor Point X")
    FIELD(float, AnchorPointY, "Anchor Point Y")
    FIELD(float, PhotoHeight, "Photo Height", 768)
    FIELD(float, PhotoWidth, "Photo Width", 1024)
    OWNED(DTOPhotoItemControls, PhotoItemControls, "Photo Item Controls")
    FIELD(bool, IsLocalFile, "Save to Local File")       ///< without effect
    FIELD(std::string, LocalFilePath, "Local File Path") ///< without effect

public:
    void createDTOSpriteAnchorPoint() override {}
};

} // namespace pagemoor
