#include "Viewer/control/MenuOptionsItem.h"

#include "Viewer/control/MenuOptions.h"

namespace pagemoor {

MenuOptionsItem::MenuOptionsItem(Page& page, MenuOptions& menu, Ptr<DTOMenuOptionItem> record)
    : BaseButton(page, record), settingName(record->getMethod()), menu(&menu) {
    setAnchorPoint({0, 0});
    addChild(imageProxy);
}

bool MenuOptionsItem::equalTo(const MenuOptionsItem& other) const {
    return this == &other || settingName.find(other.settingName) != settingName.npos ||
           other.settingName.find(settingName) != settingName.npos;
}

void MenuOptionsItem::showSelected(bool selected, std::uint8_t opacityNotSelected) {
    showReleased();
    setSelected(selected);
    imageProxy->opacityFactor = selectedImage || selected ? 1 : float(opacityNotSelected) / 255;
    imageProxy->setOpacity(imageProxy->getOpacity());
}

void MenuOptionsItem::ImageProxy::setOpacity(std::uint8_t opacity) {
    Node::setOpacity(opacity);
    option.setOpacity(std::uint8_t(std::round(float(opacity) * opacityFactor)));
}

void MenuOptionsItem::ImageProxy::setColor(Color3 color) {
    Node::setColor(color);
    for (auto* image : option.BaseButton::getDrawnNodes()) image->setColor(color);
}

void MenuOptionsItem::onTouchEnded(Point point) {
    bool counts = isTapAt(point);
    if (auto held = menu.lock()) held->showSelection();
    if (counts) onButtonPressed();
}

void MenuOptionsItem::onButtonPressed() {
    BaseButton::onButtonPressed();
    auto held = menu.lock();
    if (held && isPressable()) held->onSelectOption(*this);
}

} // namespace pagemoor
