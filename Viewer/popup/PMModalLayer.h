#pragma once

#include "DTO/widget/DTOPMModalLayer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/popup/IPopupOwner.h"

#include <optional>

namespace pagemoor {

/// The shade between an open popup and the page. It covers the screen, wherever on the page its popup has its
/// button, and however that is seen: no finger gets behind it, and one that touches it closes the popup.
class PMModalLayer : public Sprite {
public:
    PMModalLayer(Page& page, Ptr<DTOPMModalLayer> dto, IPopupOwner* owner);

    void appear();
    void fadeAway();
    /// The popup is closed: touches reach the page again.
    void letGo();
    /// A popup window that opens makes all in it active; this layer stays out of the way until its own popup
    /// opens, and goes when that is hidden with what it lies in.
    bool getActive() override { return blocking && isReachable() && Sprite::getActive(); }
    /// Off while the popup still opens, so that a second tap on its button does not close it again.
    void setClosesOnTap(bool closes) { closesOnTap = closes; }
    /// Something in the popup has refused a finger there, which now comes here.
    void spare(Point world) { spared = world; }

    bool collides(float x, float y) override;
    bool keepsAllFingers() const override { return true; }
    /// Also where its button lies in a row that shows a part of its items.
    ClippingOwner* getClippingOwner() const override { return nullptr; }
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    void visit(engine::Renderer& renderer, const Affine& parent) override;
    /// What it lies in may be hidden, closed or taken away at any time, and then nobody closes its popup.
    void update(float dt) override;
    void onExit() override;
    void pause() override {} ///< as its popup

private:
    void fadeTo(std::uint8_t opacity);

    WeakPtr<IPopupOwner> owner;
    std::optional<Point> spared;
    bool blocking = false, closesOnTap = false;
    bool covers = false; ///< the page buttons, as the order of touches has it
    bool meant = false;  ///< by the finger that is on it
};

} // namespace pagemoor
