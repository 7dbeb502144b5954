#pragma once

#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/text/Text.h"

/// Functions for games that count moves or mistakes.
namespace pagemoor {

/// Adds the text that shows a counter of the game. Returns null if `record` is null.
inline Ptr<Text> addCounterText(PageItemContainer& game, const Ptr<DTOText>& record) {
    if (!record) return nullptr;
    auto text = Text::textWithDTO(game.getPage(), record);
    game.addItem(text);
    return text;
}

/// Returns the id of the action for a good, fair or bad result. `count` is the number of moves or mistakes,
/// so a small number is good.
template <class Description>
const std::string& getResultAction(const Description& game, int count) {
    return count <= game.getGoodGameMoves()   ? game.getGoodGameID()
           : count <= game.getFairGameMoves() ? game.getFairGameID()
                                              : game.getBadGameID();
}

} // namespace pagemoor
