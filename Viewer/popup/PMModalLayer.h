#pragma once

#include "DTO/widget/DTOPMModalLayer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/popup/IPopupOwner.h"

#include <optional>

namespace pagemoor {

/// A layer that covers the whole screen between an open popup and the page. No touch reaches the page behind
/// the layer, and a tap on the layer closes the popup.
class PMModalLayer : public Sprite {
public:
    PMModalLayer(Page& page, Ptr<DTOPMModalLayer> record, IPopupOwner* owner);

    void fadeIn();
    void fadeOut();
    /// Lets touches reach the page again. Called when the popup has closed.
    void stopBlockingTouches();
    /// Returns true only while the popup of this layer is open and visible. The value that `setActive` stores
    /// is not sufficient. When an outer popup opens, it activates all items inside it, including the layers
    /// of inner popups that are still closed.
    bool getActive() override { return blocksTouches && isReachable() && Sprite::getActive(); }
    /// Sets whether a tap on the layer closes the popup. Must be false while the popup opens. Otherwise a
    /// double tap on its button would open the popup and close it again.
    void setClosesPopupOnTap(bool closes) { closesPopupOnTap = closes; }
    /// Called when an item in the popup has refused the touch at the position `world`. The layer receives
    /// this touch next, but must not close the popup.
    void ignoreNextTouchAt(Point world) { ignoredTouchPosition = world; }

    bool collides(float x, float y) override;
    bool claimsAllFingers() const override { return true; }
    /// Returns null, because nothing clips the layer, even if the button that opens the popup is inside a
    /// scrolling container.
    ClippingOwner* getClippingOwner() const override { return nullptr; }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    void drawWithChildren(engine::Renderer& renderer, const Affine& parent) override;
    /// If the layer has become active or inactive, updates the order in which items receive touches. This is
    /// checked in every frame, because the layer also becomes inactive if an item around it is hidden.
    void update(float dt) override;
    void onExit() override;
    void pause() override {} ///< the layer and its popup continue to work while the page is paused

private:
    void fadeTo(std::uint8_t opacity);

    WeakPtr<IPopupOwner> owner;
    std::optional<Point> ignoredTouchPosition;
    bool blocksTouches = false, closesPopupOnTap = false;
    bool wasActiveInLastFrame = false;
    bool canTouchClosePopup = false; ///< false if `ignoreNextTouchAt` applies to the current touch
};

} // namespace pagemoor
