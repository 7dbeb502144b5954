#pragma once

#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/text/Text.h"

/// What games that count moves or mistakes have in common.
namespace pagemoor {

/// A text of the game that shows a number, or null when none is described.
inline Ptr<Text> addCountingText(PageItemContainer& game, const Ptr<DTOText>& description) {
    if (!description) return nullptr;
    auto text = Text::textWithDTO(game.getPage(), description);
    game.adopt(text);
    return text;
}

/// The action for how it went: the fewer, the better.
template <class Description>
const std::string& resultAction(const Description& game, int count) {
    return count <= game.getGoodGameMoves()   ? game.getGoodGameID()
           : count <= game.getFairGameMoves() ? game.getFairGameID()
                                              : game.getBadGameID();
}

} // namespace pagemoor
