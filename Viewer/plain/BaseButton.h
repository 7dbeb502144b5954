#pragma once

#include "DTO/item/DTOBaseButton.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/plain/IParentalControlDelegate.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// An item that is pressed: a finger comes down on it and leaves it there. It has up to four looks, any of
/// which may be missing; with a selected one, every press switches between that and the released one.
///
/// A press first passes the parental gate that the description names, if the page has it. Kinds of buttons
/// say in `onButtonPressed` what it does.
class BaseButton : public PageItem, public IParentalControlDelegate {
public:
    BaseButton(Page& page, Ptr<DTOBaseButton> dto);

    /// What else a press does, for the item that made this button. Forgotten when that item is gone.
    template <class Owner>
    void setCallback(Owner* owner, void (Owner::*operation)()) {
        callback = [owner = WeakPtr<Owner>(owner), operation] {
            if (auto held = owner.lock()) (held.get()->*operation)();
        };
    }

    /// An inactive button lets touches through to what lies below.
    void setActive(bool active) override;
    /// From now on the button still takes its touches, but they count for nothing.
    void setInactive();
    void setOpacity(std::uint8_t opacity) override;
    Looks getLooks() override {
        return {releasedImage.get(), selectedImage.get(), pressedImage.get(), inactiveImage.get()};
    }

    void onEnter() override;
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    virtual void onButtonPressedVerifyingParentGate();
    void onSuccess() override;
    virtual void onButtonPressed();
    /// Null where nobody is asked first.
    ParentGate* getGate() const { return ParentGate::find(getPage(), parentGateId); }
    bool isBehindGate() const override { return behindGate || PageItem::isBehindGate(); }

protected:
    bool isPressable() const { return pressable; }
    /// Null for an empty path.
    Ptr<engine::Sprite> addImage(const std::string& path);
    void showPressed();
    /// As it was before a finger came.
    void showReleased();
    void setSelected(bool selected);
    /// For buttons that stay down, with or without a finger.
    void keepPressed(bool pressed);

    Ptr<engine::Sprite> pressedImage, selectedImage, releasedImage, inactiveImage; ///< null when missing

private:
    bool isSelected() const { return selected && selectedImage; }
    /// Shows what tells how the button is.
    void showLook();

    std::string parentGateId, actionOnButtonPressed;
    std::function<void()> callback;
    bool behindGate = false; ///< while what was answered for begins
    bool pressable = true, selected = false, held = false, keptPressed = false;
};

} // namespace pagemoor
