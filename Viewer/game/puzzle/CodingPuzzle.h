#pragma once

#include "DTO/game/DTOCodingPuzzle.h"
#include "Viewer/control/OnOffItem.h"

namespace pagemoor {

/// A picture with switches on it. Touched anywhere else, it tells whether they show the code.
class CodingPuzzle : public Sprite {
public:
    explicit CodingPuzzle(Ptr<DTOCodingPuzzle> dto);
    static Ptr<CodingPuzzle> codingPuzzleWithDTO(Ptr<DTOCodingPuzzle> dto) {
        return make<CodingPuzzle>(std::move(dto));
    }

    bool isCodeRight() const;
    void runActionCodeIsRight() { runActionById(getDTOAs<DTOCodingPuzzle>()->getActionCodeIsRightId()); }
    void runActionCodeIsWrong() { forceRunActionById(getDTOAs<DTOCodingPuzzle>()->getActionCodeIsWrongId()); }

    void onTouchEnded(Point point) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    std::vector<Ptr<OnOffItem>> switches;
};

} // namespace pagemoor
