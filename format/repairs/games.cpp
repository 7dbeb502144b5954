#include "DTO/game.h"

#include "DTO/action/DTOActionStartGeniusGame.h"
#include "format/repairs/Repairs.h"

#include <algorithm>

namespace pagemoor {

namespace {

void readOldAreas(DTOColorByArea& game, RepairContext& in) {
    if (in.has("Color Area")) return;
    // Old areas have the class "Region" or "Sprite". `readRecords` accepts both, because its second argument
    // is "Region".
    for (auto& area : in.readRecords<DTOArea>("Region", "Region", game)) game.addToRegions(area);
}

void setPiecePositions(DTOSwapPuzzle& puzzle, RepairContext&) {
    const Points& positions = puzzle.getPiecesPositions();
    auto pieces = puzzle.getPieces();
    for (std::size_t i = 0; i < std::min(positions.size(), pieces.size()); ++i) {
        pieces[i]->setPositionX(int(positions[i].x));
        pieces[i]->setPositionY(int(positions[i].y));
    }
}

/// Makes the game start when the page is entered. If the book author has chosen an action for entering the
/// page, this action runs after the start of the game.
void addStartAction(DTOGeniusGame& game, RepairContext&) {
    auto actions = game.getDtoActionList();
    if (std::any_of(actions.begin(), actions.end(),
                    [](auto& action) { return action->template isInstanceOf<DTOActionStartGeniusGame>(); }))
        return;
    auto start = kiv::util::make<DTOActionStartGeniusGame>();
    start->setName(game.getName() + "_start");
    start->setNextActionInSequence(game.getActionOnEnterId());
    game.setActionOnEnterId(start->getId());
    game.addToDtoActionList(start);
}

} // namespace

void Repairs::addGameRepairs() {
    addRepairAfterReading(readOldAreas);
    addRepairAfterReading(setPiecePositions);
    addRepairAfterReading(addStartAction);
}

} // namespace pagemoor
