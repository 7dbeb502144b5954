#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The base class of all buttons.
class DTOBaseButton : public DTOPageItem {
    RECORD(DTOBaseButton, DTOPageItem, "Base Button")
    FIELD(std::string, ImagePressedFilePath, "Image Pressed")
    FIELD(std::string, ImageReleasedFilePath, "Image Released")
    FIELD(std::string, ImageSelectedFilePath, "Image Selected")
    FIELD(std::string, ImageInactiveFilePath, "Image Inactive")
    /// The id of a "Parent Gate Popup". An adult must answer its question before the button has an effect.
    ID_OF(DTOPageItem, ParentGateId, "Parent Gate Id")
    FIELD(bool, UseParentalGate, "Use Parental Gate") ///< without effect
    /// "Page Navigation" and "Pause Menu" buttons ignore this action.
    ACTION_ID(ActionOnButtonPressed, "Action On Button Pressed")

public:
    DTOBaseButton() = default;
    /// Creates a button that replaces a sprite. The button takes over the image, position, shape and actions
    /// of the sprite.
    explicit DTOBaseButton(const class DTOSprite& sprite);

    void calculateShape() override { calculateShapeFromImage(getImageReleasedFilePath()); }
};

} // namespace pagemoor
