#pragma once

#include "DTO/book/DTOSlidingMenu.h"
#include "engine/scene/Menu.h"

namespace pagemoor {

/// A menu with a small image of every page. At first, only the button of the menu is visible. When the reader
/// presses this button, the menu slides in from the top of the screen.
class SlidingMenu : public engine::Node {
public:
    explicit SlidingMenu(const DTOSlidingMenu& record);
    static kiv::util::Ptr<SlidingMenu> SlidingMenuWithDTO(const DTOSlidingMenu& record) {
        return kiv::util::make<SlidingMenu>(record);
    }

private:
    void openMenu();
    void closeMenu();
    /// Returns the position of the closed menu, at which only its button is visible. `shiftDown` moves this
    /// position down by a distance in points.
    engine::Point getClosedPosition(float shiftDown) const;

    kiv::util::Ptr<engine::MenuItem> openMenuButton, closeMenuButton; ///< null if the image is missing
};

} // namespace pagemoor
