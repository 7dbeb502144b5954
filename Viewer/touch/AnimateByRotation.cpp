#include "Viewer/touch/AnimateByRotation.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/util/AssertError.h"
#include "Viewer/book/Page.h"
#include "Viewer/touch/FingerRotation.h"

#include <numbers>

namespace pagemoor {

namespace {

constexpr float fullRotation = 2 * std::numbers::pi_v<float>;

} // namespace

void AnimateByRotation::onEnter() {
    const ErrorContext place(*record);
    auto* squares = dynamic_cast<SpriteSquares*>(&owner);
    if (!squares)
        return showAssertError(
            "Viewer/pm/book/page/item/./touch/AnimateByRotation", "AnimateByRotation", 27,
            "\"Animate By Rotation\" has no effect on this item. Use it on a \"Sprite PMSquare\"");
    frameSelector = std::make_unique<AnimateByControl>(squares, record->getFilePMSquare(), 0, fullRotation,
                                                       record->getScaleToLoad());
    // If the item has an "Animation PMSquare", this animation has already loaded the images, possibly from
    // another folder.
    const auto folders = squares->getSpriteFolders();
    if (!squares->getDTOAs<DTOSpriteSquares>()->getUseSpriteSheets() && folders.size() == 1)
        frameSelector->createAllFrames(folders.front());
}

void AnimateByRotation::onTouchMoved(const engine::Touch& touch) {
    if (!frameSelector) return;
    Point centre{float(record->getRotationCenterX()), float(record->getRotationCenterY())};
    auto onPage = [this](Point world) { return owner.getPage().convertToPanZoomLayerPoint(world); };
    rotationAngle += getRotationBetween(onPage(touch.getPreviousLocation()) - centre,
                                        onPage(touch.getLocation()) - centre);
    if (rotationAngle > fullRotation) rotationAngle -= fullRotation;
    if (rotationAngle <= 0) rotationAngle += fullRotation;
    int last = frameSelector->getCurrentFrameIndex();
    frameSelector->updateControlValue(rotationAngle);
    if (frameSelector->getCurrentFrameIndex() != last) playRepeatedSound();
}

} // namespace pagemoor
