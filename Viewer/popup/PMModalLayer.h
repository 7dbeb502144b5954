#pragma once

#include "DTO/widget/DTOPMModalLayer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/popup/IPopupOwner.h"

#include <optional>

namespace pagemoor {

/// A layer between an open popup and the page. It covers the whole screen, wherever the button of the popup
/// is. No touch reaches the page behind the layer, and a tap on the layer closes the popup.
class PMModalLayer : public Sprite {
public:
    PMModalLayer(Page& page, Ptr<DTOPMModalLayer> dto, IPopupOwner* owner);

    void fadeIn();
    void fadeOut();
    /// Lets touches reach the page again. Called when the popup is closed.
    void stopBlockingTouches();
    /// Returns true only while the popup of this layer is open and visible. `setActive` is not enough for
    /// this, because a popup that opens activates all items inside it, including the layers of closed inner
    /// popups.
    bool getActive() override { return blocksTouches && isReachable() && Sprite::getActive(); }
    /// Must be false while the popup opens, so that a double tap on its button does not close the popup
    /// again.
    void setClosesOnTap(bool closes) { closesOnTap = closes; }
    /// Called when an item in the popup has refused a touch at this position. The layer receives this touch
    /// next, but must not close the popup.
    void ignoreTouchAt(Point world) { ignoredTouch = world; }

    bool collides(float x, float y) override;
    bool claimsAllFingers() const override { return true; }
    /// The layer is never clipped, even if its button is inside a scrolling container.
    ClippingOwner* getClippingOwner() const override { return nullptr; }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    void visit(engine::Renderer& renderer, const Affine& parent) override;
    /// Updates the order of touches when the layer becomes active or inactive. This also happens without
    /// `onPopupClosed`, if an item around the layer is hidden or removed.
    void update(float dt) override;
    void onExit() override;
    void pause() override {} ///< the layer works while the page is paused, because its popup does too

private:
    void fadeTo(std::uint8_t opacity);

    WeakPtr<IPopupOwner> owner;
    std::optional<Point> ignoredTouch;
    bool blocksTouches = false, closesOnTap = false;
    bool isInTouchOrder = false; ///< whether the layer is part of the page's order of touches
    bool touchMayClose = false;  ///< whether the current touch may close the popup
};

} // namespace pagemoor
