#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A small window that a button of a tool bar opens. It can contain volume controls.
class DTOPopupWindow : public DTOPageItemContainer {
    RECORD(DTOPopupWindow, DTOPageItemContainer, "Popup Window")
    OWNED(DTOSprite, Window, "Window Sprite")
    OWNED(DTOClosePopupButton, CloseButton, "Close Button")
    /// The scale of the window before it is opened for the first time. With 0, the window is invisible until
    /// then. An open window always has its normal size.
    FIELD(float, ScaleWindow, "Scale Window")
    OWNED(DTOVolumeButton, DtoVolumeSlider, "Volume Slider")
    OWNED(DTOMuteButton, DtoMuteButton, "Mute Button")
};

} // namespace pagemoor
