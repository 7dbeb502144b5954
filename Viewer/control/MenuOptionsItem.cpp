#include "Viewer/control/MenuOptionsItem.h"

#include "Viewer/control/MenuOptions.h"

namespace pagemoor {

MenuOptionsItem::MenuOptionsItem(Page& page, MenuOptions& menu, Ptr<DTOMenuOptionItem> description)
    : BaseButton(page, description), method(description->getMethod()), menu(&menu) {
    setAnchorPoint({0, 0});
    addChild(look);
}

bool MenuOptionsItem::equalTo(const MenuOptionsItem& other) const {
    return this == &other || method.find(other.method) != method.npos ||
           other.method.find(method) != method.npos;
}

void MenuOptionsItem::showChosen(bool chosen, std::uint8_t opacityNotChosen) {
    showReleased();
    setSelected(chosen);
    look->share = selectedImage || chosen ? 1 : float(opacityNotChosen) / 255;
    look->setOpacity(look->getOpacity());
}

void MenuOptionsItem::Look::setOpacity(std::uint8_t opacity) {
    Node::setOpacity(opacity);
    option.setOpacity(std::uint8_t(std::round(float(opacity) * share)));
}

void MenuOptionsItem::Look::setColor(Color3 color) {
    Node::setColor(color);
    for (auto* image : option.BaseButton::getLooks()) image->setColor(color);
}

void MenuOptionsItem::onTouchEnded(Point point) {
    bool counts = isTap(point);
    if (auto held = menu.lock()) held->showChoice();
    if (counts) onButtonPressed();
}

void MenuOptionsItem::onButtonPressed() {
    BaseButton::onButtonPressed();
    auto held = menu.lock();
    if (held && isPressable()) held->onSelectOption(*this);
}

} // namespace pagemoor
