#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A menu with a thumbnail of every page. The reader can show and hide the menu. The "Slide Menu" of a book
/// has no effect, because no page creates this menu.
class DTOSlidingMenu : public DTO {
    RECORD(DTOSlidingMenu, DTO, "Slide Menu")
    FIELD(std::string, MenuBackground, "Menu Background")
    FIELD(std::string, ButtonHide, "Button Hide")
    FIELD(std::string, ButtonShow, "Button Show")
    FIELD(std::string, ButtonHidePressed, "Button Hide Pressed")
    FIELD(std::string, ButtonShowPressed, "Button Show Pressed")
    FIELD(int, MenuOpacity, "Menu Opacity", 255)
    LIST(DTOThumbnail, ThumbnailList, "Thumbnail List")
    FIELD(bool, MenuOnBookPage, "Menu on Book Page", true) ///< without effect
};

} // namespace pagemoor
