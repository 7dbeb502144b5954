#pragma once

#include "DTO/game/DTOCodingPuzzle.h"
#include "Viewer/control/OnOffItem.h"

namespace pagemoor {

/// A picture with switches that the reader must set to the right code. A touch outside the switches checks
/// the code.
class CodingPuzzle : public Sprite {
public:
    CodingPuzzle(Page& page, Ptr<DTOCodingPuzzle> record);

    bool isCodeRight() const;
    void runActionCodeIsRight() { runActionById(getDTOAs<DTOCodingPuzzle>()->getActionCodeIsRightId()); }
    void runActionCodeIsWrong() { forceRunActionById(getDTOAs<DTOCodingPuzzle>()->getActionCodeIsWrongId()); }

    void onTouchEnded(Point point) override;
    std::vector<PageItem*> getOrderedItems() override;
    DrawnNodes getDrawnNodes() override { return Sprite::getDrawnNodes().add(getOrderedItems()); }
    bool onlyFadesAffect(const engine::Node& child) const override { return &child != getImageNode(); }

private:
    std::vector<Ptr<OnOffItem>> switches;
};

} // namespace pagemoor
