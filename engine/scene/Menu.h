#pragma once

#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

#include <map>

namespace engine {

/// A button of a menu, positioned by its centre. It shows one node normally, and another one while it is
/// pressed.
class MenuItem : public Node {
public:
    /// If `pressedImage` is null, `normalImage` is also shown while the button is pressed.
    MenuItem(Ptr<Node> normalImage, Ptr<Node> pressedImage, std::function<void()> callback);
    /// Loads the images from files. Returns null if there is no normal image.
    static Ptr<MenuItem> fromFiles(std::string_view normal, std::string_view pressed,
                                   std::function<void()> callback);

    void setPressed(bool pressed);
    void activate();

    // --- Applied to both the normal and the pressed node
    void setOpacity(std::uint8_t opacity) override;
    void setColor(Color3 color) override;

private:
    Ptr<Node> normalImage, pressedImage;
    std::function<void()> callback;
};

/// A group of buttons. They receive touches before all delegates with a priority above `touchPriority`. If
/// buttons overlap, the topmost one is pressed. A finger may slide from one button to another. When the
/// finger is lifted, the button under it is activated. While one finger presses a button, other fingers
/// cannot press it.
class Menu : public Node, public TargetedTouchDelegate {
public:
    static constexpr int touchPriority = -1'000'000'000;

    /// Ignores null items.
    explicit Menu(std::vector<Ptr<MenuItem>> items = {});

    /// Arranges the buttons in a row that is centred on the menu's position.
    void alignItemsHorizontally(float padding);

    void onEnter() override;
    void onExit() override;

    kiv::util::IPtr* getTouchOwner() override { return this; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    /// Returns the button under a touch. Returns null if there is none, or if another finger already presses
    /// the button.
    Ptr<MenuItem> findItemUnder(const Touch& touch) const;
    void press(int finger, Ptr<MenuItem> item);

    std::map<int, Ptr<MenuItem>> pressedItems; ///< by finger id; null if the finger has left its button
};

} // namespace engine
