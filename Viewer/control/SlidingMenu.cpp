#include "Viewer/control/SlidingMenu.h"

#include "DTO/book/DTOThumbnail.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "engine/action/Actions.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

using engine::Point;
using kiv::util::Ptr;

namespace {

constexpr float left = 10;

/// Returns null if the image `look` is missing.
Ptr<engine::MenuItem> addButton(engine::Menu& menu, const std::string& look, const std::string& heldLook,
                                Point place, int opacity, std::function<void()> press) {
    auto normal = PMResourceManager::spriteFromFileOrSpriteSheet(look);
    if (!normal) return nullptr;
    auto held = PMResourceManager::spriteFromFileOrSpriteSheet(heldLook);
    auto button = kiv::util::make<engine::MenuItem>(normal, held, std::move(press));
    button->setAnchorPoint({0, 0});
    button->setPosition(place);
    button->setOpacity(std::uint8_t(opacity));
    menu.addChild(button, 1);
    return button;
}

} // namespace

SlidingMenu::SlidingMenu(const DTOSlidingMenu& record) {
    const int opacity = record.getMenuOpacity();
    if (auto background = PMResourceManager::spriteFromFileOrSpriteSheet(record.getMenuBackground())) {
        background->setAnchorPoint({0, 0});
        background->setOpacity(std::uint8_t(opacity));
        setContentSize(background->getContentSize());
        addChild(background);
    }
    auto menu = kiv::util::make<engine::Menu>();
    addChild(menu);
    closeMenuButton = addButton(*menu, record.getButtonHide(), record.getButtonHidePressed(), {90, 27},
                                opacity, [this] { closeMenu(); });
    openMenuButton = addButton(*menu, record.getButtonShow(), record.getButtonShowPressed(), {90, 21},
                               opacity, [this] { openMenu(); });
    if (closeMenuButton) closeMenuButton->setVisible(false);
    for (int index = 0; const auto& page : record.getThumbnailList()) {
        addButton(*menu, page->getThumbnailImage(), page->getThumbnailImage(),
                  {float(page->getPositionX()), float(page->getPositionY())}, page->getThumbnailOpacity(),
                  [index] {
                      ProductManager::sharedInstance().getBook()->goToPage(index, Book::PageChangeKind::Jump);
                  });
        ++index;
    }
    setPosition(getClosedPosition(26));
}

Point SlidingMenu::getClosedPosition(float shiftDown) const {
    const float button = openMenuButton ? openMenuButton->getContentSize().height : 0;
    return {left, PMWindowHelper::sharedInstance().getGLHeight() - button - shiftDown};
}

void SlidingMenu::openMenu() {
    constexpr float time = 0.75f;
    const float height = getContentSize().height;
    openMenuButton->setVisible(false);
    if (closeMenuButton) closeMenuButton->setVisible(true);
    stopAllActions();
    runAction(engine::bezierTo(time, {left, height - 400}, {left, height + 50}, {left, height}));
}

void SlidingMenu::closeMenu() {
    constexpr float time = 0.5f;
    closeMenuButton->setVisible(false);
    if (openMenuButton) openMenuButton->setVisible(true);
    stopAllActions();
    runAction(engine::moveTo(time, getClosedPosition(27)));
}

} // namespace pagemoor
