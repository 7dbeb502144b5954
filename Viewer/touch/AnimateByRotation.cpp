#include "Viewer/touch/AnimateByRotation.h"

#include "DTO/book/BookPlace.h"
#include "DTO/util/AssertBox.h"
#include "Viewer/book/Page.h"
#include "Viewer/touch/Turn.h"

#include <numbers>

namespace pagemoor {

namespace {

constexpr float wholeTurn = 2 * std::numbers::pi_v<float>;

} // namespace

void AnimateByRotation::onEnter() {
    const BookPlace place(*description);
    auto* squares = dynamic_cast<SpriteSquares*>(&owner);
    if (!squares)
        return assertBox("Viewer/pm/book/page/item/./touch/AnimateByRotation", "AnimateByRotation", 27,
                         "\"Animate By Rotation\" is for a \"Sprite PMSquare\"");
    control = std::make_unique<AnimateByControl>(squares, description->getFilePMSquare(), 0, wholeTurn,
                                                 description->getScaleToLoad());
}

void AnimateByRotation::onTouchMoved(const engine::Touch& touch) {
    if (!control) return;
    Point centre{float(description->getRotationCenterX()), float(description->getRotationCenterY())};
    auto onPage = [this](Point world) { return owner.getPage().convertToPanZoomLayerPoint(world); };
    turned += turnBetween(onPage(touch.getPreviousLocation()) - centre, onPage(touch.getLocation()) - centre);
    if (turned > wholeTurn) turned -= wholeTurn;
    if (turned <= 0) turned += wholeTurn;
    int last = control->getCurrentFrameIndex();
    control->updateControlValue(turned);
    if (control->getCurrentFrameIndex() != last) playRepeatedSound();
}

} // namespace pagemoor
