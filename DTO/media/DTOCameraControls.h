#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The buttons of an item that uses the camera.
class DTOCameraControls : public DTOPageItem {
    RECORD(DTOCameraControls, DTOPageItem, "Item Controls")
    OWNED(DTOSimpleButton, ButtonSwap, "Swap Button")
    OWNED(DTOSimpleButton, ButtonTakePicture, "Take Picture Button")
    OWNED(DTOSimpleButton, ButtonTrash, "Trash Button")
    OWNED(DTOSimpleButton, ButtonEmail, "Email Button")
    OWNED(DTOSimpleButton, ButtonFacebook, "Facebook Button")
    OWNED(DTOSimpleButton, ButtonUpsideDown, "Upside Down Button")
    OWNED(DTOSimpleButton, ButtonSavePicture, "Save Picture Button")
    FIELD(int, ButtonsLeftBleeding, "Buttons Left Bleeding")      ///< without effect
    FIELD(float, MenuOffsetY, "Menu Offset Y", 50)                ///< without effect
    FIELD(float, MenuOffsetX, "Menu Offset X")                    ///< without effect
    FIELD(float, ControlButtonOffsetX, "Control Button Offset X") ///< without effect
};

} // namespace pagemoor
