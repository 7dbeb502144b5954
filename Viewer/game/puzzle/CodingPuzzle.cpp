#include "Viewer/game/puzzle/CodingPuzzle.h"

namespace pagemoor {

CodingPuzzle::CodingPuzzle(Page& page, Ptr<DTOCodingPuzzle> dto) : Sprite(page, dto) {
    shapeWithoutDTO();
    for (const auto& description : dto->getDtoOnOffItems()) {
        switches.push_back(make<OnOffItem>(getPage(), description));
        addChild(switches.back(), switches.back()->getDepth() + 1); // above whatever picture comes
    }
}

bool CodingPuzzle::isCodeRight() const {
    return std::ranges::all_of(switches, [](const auto& one) {
        return one->isOn() == one->template getDTOAs<DTOOnOffItem>()->getRightCode();
    });
}

void CodingPuzzle::onTouchEnded(Point point) {
    // A finger that went on to scroll or zoom has not asked.
    if (point.isFinite() && !hasScrolled()) isCodeRight() ? runActionCodeIsRight() : runActionCodeIsWrong();
}

std::vector<PageItem*> CodingPuzzle::getOrderedItems() { return pointersTo(switches); }

} // namespace pagemoor
