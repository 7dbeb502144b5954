#pragma once

#include "DTO/book/DTOSlidingMenu.h"
#include "engine/scene/Menu.h"

namespace pagemoor {

/// A menu with a small picture of every page. Only its button peeps in at the top of the screen, until that
/// lets it drop in.
class SlidingMenu : public engine::Node {
public:
    explicit SlidingMenu(const DTOSlidingMenu& dto);
    static kiv::util::Ptr<SlidingMenu> SlidingMenuWithDTO(const DTOSlidingMenu& dto) {
        return kiv::util::make<SlidingMenu>(dto);
    }

private:
    void show();
    void hide();
    engine::Point getHiddenPlace(float lower) const;

    kiv::util::Ptr<engine::MenuItem> showButton, hideButton; ///< null when their pictures are missing
};

} // namespace pagemoor
