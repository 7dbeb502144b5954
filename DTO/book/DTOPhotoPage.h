#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A page on which the reader takes photos with the camera. The camera image is visible behind the items.
class DTOPhotoPage : public DTOBookPage {
    RECORD(DTOPhotoPage, DTOBookPage, "Photo Page")
    /// The image of the button that switches between the front and the back camera.
    FIELD(std::string, ButtonSwap, "Button Swap")
    FIELD(std::string, ButtonSwapSelected, "Button Swap Selected")
    FIELD(std::string, ButtonTakePicture, "Button Take Picture")
    FIELD(std::string, ButtonTakePictureSelected, "Button Take Picture Selected")
    FIELD(std::string, ButtonTrash, "Button Trash")
    FIELD(std::string, ButtonTrashSelected, "Button Trash Selected")
    FIELD(std::string, ButtonEmail, "Button Email")
    FIELD(std::string, ButtonEmailSelected, "Button Email Selected")
    FIELD(std::string, ButtonFacebook, "Button Facebook")
    FIELD(std::string, ButtonFacebookSelected, "Button Facebook Selected")
    /// The image of a button that is visible, but does nothing.
    FIELD(std::string, ButtonUpsideDown, "Button Upside Down")
    FIELD(std::string, ButtonUpsideDownSelected, "Button Upside Down Selected")
    FIELD(std::string, ButtonSavePicture, "Button Save Picture")
    FIELD(std::string, ButtonSavePictureSelected, "Button Save Picture Selected")
    FIELD(std::string, PhotoSavedTextId, "Photo Saved Text Id") ///< without effect
    /// The next four fields describe the part of the page that is saved as a photo. The anchor point is its
    /// lower left corner.
    FIELD(float, AnchorPointX, "Anchor Point X")
    FIELD(float, AnchorPointY, "Anchor Point Y")
    FIELD(float, PhotoHeight, "Photo Height", 768)
    FIELD(float, PhotoWidth, "Photo Width", 1024)
    FIELD(float, MenuOffsetY, "Menu Offset Y", 50)
    FIELD(float, MenuOffsetX, "Menu Offset X")
    /// An additional distance between the buttons of the menu.
    FIELD(float, ControlButtonOffsetX, "Control Button Offset X")
};

} // namespace pagemoor
