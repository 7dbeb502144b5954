#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOBaseButton : public DTOPageItem {
    RECORD(DTOBaseButton, DTOPageItem, "Base Button")
    FIELD(std::string, ImagePressedFilePath, "Image Pressed")
    FIELD(std::string, ImageReleasedFilePath, "Image Released")
    FIELD(std::string, ImageSelectedFilePath, "Image Selected")
    FIELD(std::string, ImageInactiveFilePath, "Image Inactive")
    ID_OF(DTOPageItem, ParentGateId, "Parent Gate Id")
    FIELD(bool, UseParentalGate, "Use Parental Gate") ///< without effect
    /// A "Page Navigation" and a "Pause Menu" run none.
    ACTION_ID(ActionOnButtonPressed, "Action On Button Pressed")

public:
    DTOBaseButton() = default;
    /// A button in the place of a sprite.
    explicit DTOBaseButton(const class DTOSprite& sprite);

    void calculateShape() override { calculateShapeOf(getImageReleasedFilePath()); }
};

} // namespace pagemoor
