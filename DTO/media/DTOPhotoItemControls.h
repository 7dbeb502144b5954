#pragma once

#include "DTO/media/DTOCameraControls.h"

namespace pagemoor {

class DTOPhotoItemControls : public DTOCameraControls {
    RECORD(DTOPhotoItemControls, DTOCameraControls, "Photo Item Controls")

public:
    void createDTOSpriteAnchorPoint() override {}
};

} // namespace pagemoor
