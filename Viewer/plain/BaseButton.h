#pragma once

#include "DTO/item/DTOBaseButton.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/plain/IParentalControlDelegate.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A button that reacts to a tap. It has up to four images: released, selected, pressed and inactive. If the
/// button has a selected image, each tap switches between the selected and the released image.
///
/// If the button has a "Parent Gate Id", an adult must answer a question before the press has an effect.
/// Derived classes define this effect in `onButtonPressed`.
class BaseButton : public PageItem, public IParentalControlDelegate {
public:
    BaseButton(Page& page, Ptr<DTOBaseButton> record);

    /// Sets an additional function that is called when the button is pressed. It is no longer called after
    /// `owner` was deleted.
    template <class Owner>
    void setCallback(Owner* owner, void (Owner::*operation)()) {
        callback = [owner = WeakPtr<Owner>(owner), operation] {
            if (auto held = owner.lock()) (held.get()->*operation)();
        };
    }

    /// An inactive button ignores touches, so that items below the button can receive them.
    void setActive(bool active) override;
    /// Disables the button, but still claims its touches, so that items below the button do not receive them.
    void setInactive();
    void setOpacity(std::uint8_t opacity) override;
    Point getImagePosition() const override {
        return {getContentSize().width / 2, getContentSize().height / 2};
    }
    DrawnNodes getDrawnNodes() override {
        return {releasedImage.get(), selectedImage.get(), pressedImage.get(), inactiveImage.get()};
    }

    void onEnter() override;
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    virtual void onButtonPressedVerifyingParentGate();
    void onSuccess() override;
    virtual void onButtonPressed();
    /// Returns null if the button has no parental gate.
    ParentGate* getParentalGate() const { return ParentGate::find(getPage(), parentalGateId); }
    bool isApprovedByAdult() const override { return approvedByAdult || PageItem::isApprovedByAdult(); }

protected:
    bool isPressable() const { return pressable; }
    /// Adds an image to the button. Returns null if the path is empty.
    Ptr<engine::Sprite> addImage(const std::string& path);
    void showPressed();
    /// Ends the effect of `showPressed`. A button without a pressed image becomes opaque.
    void showReleased();
    void setSelected(bool isSelected);
    /// Shows the pressed image permanently, independently of touches.
    void setAlwaysPressed(bool pressed);

    /// Each of these images is null if the button does not have it.
    Ptr<engine::Sprite> pressedImage, selectedImage, releasedImage, inactiveImage;

private:
    bool isSelected() const { return selected && selectedImage; }
    /// Shows the image for the current state of the button.
    void updateImages();

    std::string parentalGateId, actionOnButtonPressed;
    std::function<void()> callback;
    /// True during the call of `onButtonPressed` after an adult has answered the question of the parental
    /// gate.
    bool approvedByAdult = false;
    bool pressable = true, selected = false, pressedByTouch = false, alwaysPressed = false;
};

} // namespace pagemoor
