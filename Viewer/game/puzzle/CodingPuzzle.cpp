#include "Viewer/game/puzzle/CodingPuzzle.h"

namespace pagemoor {

CodingPuzzle::CodingPuzzle(Page& page, Ptr<DTOCodingPuzzle> record) : Sprite(page, record) {
    shapeWithoutDTO();
    for (const auto& switchRecord : record->getDtoOnOffItems()) {
        switches.push_back(make<OnOffItem>(getPage(), switchRecord));
        // The greater depth keeps the switches in front of the picture, even after an action has replaced the
        // picture.
        addChild(switches.back(), switches.back()->getDepth() + 1);
    }
}

bool CodingPuzzle::isCodeRight() const {
    return std::ranges::all_of(switches, [](const auto& one) {
        return one->isOn() == one->template getDTOAs<DTOOnOffItem>()->getRightCode();
    });
}

void CodingPuzzle::onTouchEnded(Point point) {
    // If the touch became a scroll or zoom gesture, the code is not checked.
    if (!point.isFinite() || wasContentScrolledByTouch()) return;
    if (isCodeRight())
        runActionCodeIsRight();
    else
        runActionCodeIsWrong();
}

std::vector<PageItem*> CodingPuzzle::getOrderedItems() { return getPointers(switches); }

} // namespace pagemoor
