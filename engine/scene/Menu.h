#pragma once

#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

#include <map>

namespace engine {

/// A button of a menu, placed by its middle: one look, and another one while a finger is on it.
class MenuItem : public Node {
public:
    /// Without a pressed look the normal one stays.
    MenuItem(Ptr<Node> normal, Ptr<Node> pressed, std::function<void()> callback);
    /// From picture files. Null when there is no normal picture.
    static Ptr<MenuItem> fromFiles(std::string_view normal, std::string_view pressed,
                                   std::function<void()> callback);

    void setPressed(bool pressed);
    void activate();

    // --- Of both looks
    void setOpacity(std::uint8_t opacity) override;
    void setColor(Color3 color) override;

private:
    Ptr<Node> normal, pressed;
    std::function<void()> callback;
};

/// Buttons that are asked for touches before everything else on the screen. Of those that lie above each
/// other the topmost gets the finger; it may slide from one to another, and the one under it at the end is
/// pressed. Each button follows one finger, whatever others do.
class Menu : public Node, public TargetedTouchDelegate {
public:
    static constexpr int touchPriority = -1'000'000'000;

    /// Items that could not be made are left out.
    explicit Menu(std::vector<Ptr<MenuItem>> items = {});

    /// In a row, in the order in which they were added, around the menu's place.
    void alignItemsHorizontally(float padding);

    void onEnter() override;
    void onExit() override;

    kiv::util::IPtr* getTouchOwner() override { return this; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    /// Null as well when another finger holds the item.
    Ptr<MenuItem> itemUnder(const Touch& touch) const;
    void press(int finger, Ptr<MenuItem> item);

    std::map<int, Ptr<MenuItem>> pressed; ///< by fingers; null for one that has slid off
};

} // namespace engine
