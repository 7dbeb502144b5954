/*
 * Shows buttons and turns touches into calls of their callbacks. `findItemUnder` looks up the
 * button below a finger, and `press` records it in `pressedItems` and switches the images. Lifting
 * the finger removes the entry and activates the button, while a cancelled touch only removes it.
 * The menu is registered for touches from `onEnter` to `onExit`.
 */
#include "engine/scene/Menu.h"

#include "engine/scene/Sprite.h"

#include <ranges>

namespace engine {

MenuItem::MenuItem(Ptr<Node> normalImage, Ptr<Node> pressedImage, std::function<void()> callback)
    : normalImage(normalImage), pressedImage(pressedImage), callback(std::move(callback)) {
    Node::setAnchorPoint({0.5f, 0.5f});
    setContentSize(normalImage->getContentSize());
    // Both images start at the item's lower left corner, so they cover each other. The normal
    // image alone sets the touch area.
    for (auto& look : {normalImage, pressedImage}) {
        if (!look) continue;
        look->setAnchorPoint({});
        look->setPosition({});
        addChild(look);
    }
    setPressed(false);
}

Ptr<MenuItem> MenuItem::fromFiles(std::string_view normal, std::string_view pressed,
                                  std::function<void()> callback) {
    auto picture = Sprite::fromFile(normal);
    if (!picture) return nullptr;
    return make<MenuItem>(picture, Sprite::fromFile(pressed), std::move(callback));
}

void MenuItem::setPressed(bool pressed) {
    if (!pressedImage) return;
    pressedImage->setVisible(pressed);
    normalImage->setVisible(!pressed);
}

void MenuItem::activate() {
    if (callback) callback();
}

void MenuItem::setOpacity(std::uint8_t opacity) {
    Node::setOpacity(opacity);
    for (auto& look : getChildren()) look->setOpacity(opacity);
}

void MenuItem::setColor(Color3 color) {
    Node::setColor(color);
    for (auto& look : getChildren()) look->setColor(color);
}

Menu::Menu(std::vector<Ptr<MenuItem>> items) {
    for (auto& item : items) addChild(item);
}

void Menu::alignItemsHorizontally(float padding) {
    auto widthOf = [](auto& item) { return item->getContentSize().width * item->getScaleX(); };
    // Starts at minus one padding, because the loop adds one too many. Widths 100 and 50 with
    // padding 10 give 160, so the centres are at -30 and 55.
    float width = -padding;
    for (auto& item : getChildren()) width += widthOf(item) + padding;
    float x = -width / 2;
    for (auto& item : getChildren()) {
        item->setPosition({x + widthOf(item) / 2, 0});
        x += widthOf(item) + padding;
    }
}

void Menu::onEnter() {
    Node::onEnter();
    TouchDispatcher::shared().addTargetedDelegate(*this, touchPriority);
}

void Menu::onExit() {
    TouchDispatcher::shared().removeDelegate(*this);
    // An entry is null if its finger has slid off the button.
    for (auto& [finger, item] : std::exchange(pressedItems, {}))
        if (item) item->setPressed(false);
    Node::onExit();
}

Ptr<MenuItem> Menu::findItemUnder(const Touch& touch) const {
    for (auto& child : getChildren() | std::views::reverse) {
        auto item = kiv::util::cast<MenuItem>(child);
        if (!item || !item->isVisible() ||
            !Rect({}, item->getContentSize()).contains(item->convertToNodeSpace(touch.getLocation())))
            continue;
        // A button held by another finger yields null, not the button beneath it.
        const bool taken = std::ranges::any_of(
            pressedItems, [&](auto& other) { return other.first != touch.id && other.second == item; });
        return taken ? nullptr : item;
    }
    return nullptr;
}

void Menu::press(int finger, Ptr<MenuItem> item) {
    // Creates a null entry for a new finger, so `touchBegan` calls this only with a button.
    auto& now = pressedItems[finger];
    if (now == item) return;
    if (now) now->setPressed(false);
    now = std::move(item);
    if (now) now->setPressed(true);
}

bool Menu::touchBegan(const Touch& touch) {
    auto item = isVisibleOnScreen() ? findItemUnder(touch) : nullptr;
    if (item) press(touch.id, item);
    return bool(item);
}

void Menu::touchMoved(const Touch& touch) { press(touch.id, findItemUnder(touch)); }

void Menu::touchEnded(const Touch& touch) {
    Ptr<MenuItem> chosen = findItemUnder(touch);
    // Releases the button first, because the callback may change the scene or this menu. `chosen`
    // keeps the button alive meanwhile.
    touchCancelled(touch);
    if (chosen) chosen->activate();
}

void Menu::touchCancelled(const Touch& touch) {
    press(touch.id, nullptr);
    pressedItems.erase(touch.id);
}

} // namespace engine
