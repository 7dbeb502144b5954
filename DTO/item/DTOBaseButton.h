#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The base class of all buttons.
class DTOBaseButton : public DTOPageItem {
    RECORD(DTOBaseButton, DTOPageItem, "Base Button")
    FIELD(std::string, ImagePressedFilePath, "Image Pressed")
    FIELD(std::string, ImageReleasedFilePath, "Image Released")
    /// With this image, the button is a switch: each press turns it on or off.
    FIELD(std::string, ImageSelectedFilePath, "Image Selected")
    FIELD(std::string, ImageInactiveFilePath, "Image Inactive")
    /// The id of a "Parent Gate Popup". An adult must answer its question before the button has an effect.
    /// There are three exceptions:
    /// * Actions with "Run OnClick" start without the answer, except purchases.
    /// * The window of a "Slide Button" or of "Window Buttons" opens without the answer, but the "Action On
    ///   Button Pressed" waits for it.
    /// * "Close Popup Button", "Popup Navigation", "Menu Option Item", "Mute Button" and "Check Box" ignore
    ///   this key.
    ID_OF(DTOPageItem, ParentGateId, "Parent Gate Id")
    FIELD(bool, UseParentalGate, "Use Parental Gate") ///< without effect
    /// An action that runs at each press. Some buttons ignore this key, for example the buttons that open a
    /// popup, send, save or share something, or open an address, and those of a quiz, a puzzle, a colouring
    /// picture, "Page Navigation" and "Pause Menu". Most of them run an action with "Run OnClick"
    /// instead.
    ACTION_ID(ActionOnButtonPressed, "Action On Button Pressed")

public:
    DTOBaseButton() = default;
    /// Creates a button that replaces a sprite. The button takes over the image, position, shape and actions
    /// of the sprite.
    explicit DTOBaseButton(const class DTOSprite& sprite);

    bool hasAnchorPoint() const override { return true; }
    void calculateShape() override { calculateShapeFromImage(getImageReleasedFilePath()); }
};

} // namespace pagemoor
