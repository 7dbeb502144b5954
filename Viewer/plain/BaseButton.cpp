#include "Viewer/plain/BaseButton.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/ActionDelegate.h"
#include "platform/android/Analytics.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Log.h"
#include "utility/ScopedValue.h"

namespace pagemoor {

namespace {

using kiv::util::log::Log;

constexpr std::uint8_t heldOpacity = 128, inactiveOpacity = 150;

void show(const Ptr<engine::Sprite>& image, bool visible) {
    if (image) image->setVisible(visible);
}

} // namespace

BaseButton::BaseButton(Page& page, Ptr<DTOBaseButton> record)
    : PageItem(page, record), parentalGateId(record->getParentGateId()),
      actionOnButtonPressed(record->getActionOnButtonPressed()) {
    pressedImage = addImage(record->getImagePressedFilePath());
    selectedImage = addImage(record->getImageSelectedFilePath());
    inactiveImage = addImage(record->getImageInactiveFilePath());
    releasedImage = addImage(record->getImageReleasedFilePath());
    for (const auto& hidden : {pressedImage, selectedImage, inactiveImage}) show(hidden, false);
    if (inactiveImage) inactiveImage->setOpacity(inactiveOpacity);

    if (releasedImage) setContentSize(releasedImage->getContentSize());
    for (auto* image : getDrawnNodes()) image->setPosition(BaseButton::getImagePosition());
    shapeWithoutDTO();
    if (!record->getActive()) setInactive();
}

// --- Images

Ptr<engine::Sprite> BaseButton::addImage(const std::string& path) {
    if (path.empty()) return nullptr;
    auto image = PMResourceManager::spriteFromFileOrSpriteSheet(path);
    addChild(image);
    return image;
}

void BaseButton::setOpacity(std::uint8_t opacity) {
    PageItem::setOpacity(opacity);
    if (const auto& image = isSelected() ? selectedImage : releasedImage) image->setOpacity(opacity);
}

void BaseButton::setActive(bool active) {
    PageItem::setActive(active);
    if (!active) return setInactive();
    pressable = true;
    if (inactiveImage) updateImages();
}

void BaseButton::setInactive() {
    pressable = false;
    if (inactiveImage) updateImages();
}

void BaseButton::setSelected(bool isSelected) {
    selected = isSelected;
    updateImages();
}

void BaseButton::setAlwaysPressed(bool pressed) {
    alwaysPressed = pressed;
    updateImages();
}

void BaseButton::updateImages() {
    const bool off = !pressable && inactiveImage, pressed = pressedByTouch || alwaysPressed;
    show(inactiveImage, off);
    show(pressedImage, !off && pressed);
    show(selectedImage, !off && selected);
    show(releasedImage, !off && !pressed && !isSelected());
}

// --- Touches

void BaseButton::onEnter() {
    PageItem::onEnter();
    // Report a gate that the book defines, but not for the language or device of this reader. A gate that the
    // book does not define at all is reported together with all other missing ids.
    if (parentalGateId.empty() || getParentalGate() || PageItem::isPlaybackDisabled()) return;
    const ErrorContext place(*getDTO());
    if (getPage().getDTO()->find(parentalGateId))
        Log::WriteError("Any child can use this button, because its parental gate does not appear. \"Parent "
                        "Gate Id\" must refer to a \"Parent Gate Popup\" for all languages and devices");
}

bool BaseButton::pageitemOnTouchBegan(Point point) {
    PageItem::pageitemOnTouchBegan(point);
    if (pressable) showPressed();
    return true;
}

void BaseButton::showPressed() {
    if (!pressedImage) return setOpacity(heldOpacity);
    pressedByTouch = true;
    updateImages();
}

/// Compatibility: a faded button without a pressed image becomes opaque after a tap. Existing books rely on
/// this.
void BaseButton::showReleased() {
    if (!pressedImage) return setOpacity(255);
    pressedByTouch = false;
    updateImages();
}

void BaseButton::onTouchEnded(Point point) {
    bool counts = pressable && isTapAt(point);
    showReleased();
    if (counts && selectedImage) setSelected(!selected);
    if (counts) onButtonPressedVerifyingParentGate();
    PageItem::onTouchEnded(point);
}

void BaseButton::onButtonPressedVerifyingParentGate() {
    auto* gate = getParentalGate();
    if (!gate) return onButtonPressed();
    if (!isPaused()) gate->show(this); // a paused button must not open a popup
}

void BaseButton::onSuccess() {
    const kiv::util::ScopedValue answered(approvedByAdult, true);
    getActionDelegate().setApprovedByAdult();
    onButtonPressed();
}

void BaseButton::onButtonPressed() {
    if (getAnalyticsEventName() == "buy_pack_selected" || getAnalyticsEventName() == "buy_single")
        FlurryAnalytics::logEvent(getAnalyticsEventName(), false);
    if (!pressable) return;
    if (callback) callback();
    runActionById(actionOnButtonPressed);
}

} // namespace pagemoor
