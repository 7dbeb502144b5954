#pragma once

#include "DTO/book/DTOSlidingMenu.h"
#include "engine/scene/Menu.h"

namespace pagemoor {

/// A menu with a small image of every page. It slides in from the top of the screen when the reader presses
/// its button. While the menu is hidden, only this button is visible.
class SlidingMenu : public engine::Node {
public:
    explicit SlidingMenu(const DTOSlidingMenu& dto);
    static kiv::util::Ptr<SlidingMenu> SlidingMenuWithDTO(const DTOSlidingMenu& dto) {
        return kiv::util::make<SlidingMenu>(dto);
    }

private:
    void show();
    void hide();
    /// Returns the position at which only the button is visible. The menu is moved down from there by
    /// `shiftDown`.
    engine::Point getHiddenPosition(float shiftDown) const;

    kiv::util::Ptr<engine::MenuItem> showButton, hideButton; ///< null if the image is missing
};

} // namespace pagemoor
