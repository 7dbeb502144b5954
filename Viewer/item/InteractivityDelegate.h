#pragma once

#include "Viewer/item/PageItem.h"
#include "Viewer/item/PanHold.h"

#include <optional>

namespace pagemoor {

class OnTouchMove;

/// Stands between the engine's touches and one item. It claims a touch that lies on the item, keeps a copy of
/// it while the finger is down, and hands every step first to the item, then to its touch behaviour.
class InteractivityDelegate : public engine::TargetedTouchDelegate {
public:
    /// Null when the item cannot be touched: in a running book an item without a shape.
    static std::unique_ptr<InteractivityDelegate> factoryInteractivityDelegate(PageItem& owner);
    explicit InteractivityDelegate(PageItem& owner);
    ~InteractivityDelegate() override;

    /// A finger is on the item.
    bool isHeld() const { return held.has_value(); }
    /// How far that has been from where it came down.
    float getStrayed() const { return held ? held->strayed : 0; }
    /// Takes the item out of it, as if that had been lifted somewhere else.
    void endFarAway();
    OnTouchMove* getOnTouchMove() const { return onTouchMove.get(); }
    /// For items that move in a way of their own.
    void setOnTouchMove(std::unique_ptr<OnTouchMove> behaviour);
    /// The item enters and leaves the scene.
    void onEnter();
    void onExit();
    void onUpdate(float dt);

    kiv::util::IPtr* getTouchOwner() override { return &owner; }
    bool touchBegan(const engine::Touch& touch) override;
    void touchMoved(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;
    void touchCancelled(const engine::Touch& touch) override;

protected:
    /// Whether the touch, already on the item's shape, is taken.
    virtual bool began(const engine::Touch& touch);

    PageItem& owner;
    std::unique_ptr<OnTouchMove> onTouchMove;

private:
    bool isOnItem(const engine::Touch& touch);
    bool isHeldBy(const engine::Touch& touch) const { return held && held->id == touch.id; }
    void end(const engine::Touch& touch);
    void loseTouch();

    std::optional<engine::Touch> held;
    PanHold pan{owner}; ///< the page stays where it is under what a finger drags
};

} // namespace pagemoor
