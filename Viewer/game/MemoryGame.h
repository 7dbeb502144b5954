#pragma once

#include "DTO/game/DTOMemoryCard.h"
#include "DTO/game/DTOMemoryGame.h"
#include "Viewer/game/GameCounter.h"
#include "Viewer/plain/Sprite3D.h"

namespace pagemoor {

/// A card that rotates around its vertical axis. The picture that the reader searches for is on the back of
/// the card. A closed card (0 degrees) shows its front, and an open card (180 degrees) shows its back.
class MemoryCard : public PageItem {
public:
    /// Two cards with the same `pairIndex` belong together.
    MemoryCard(Page& page, Ptr<DTOMemoryCard> record, int pairIndex);

    int getPairIndex() const { return pairIndex; }
    /// Turns the card over. An open card waits for `delay` seconds first.
    void turnOver(float delay = 0);
    /// Ends the delay of a card that is waiting to close.
    void skipCloseDelay() { closeDelay = 0; }
    /// Marks the card as found, so that it stays open.
    void setMatched() { matched = true; }

    void update(float dt) override;
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override { return {front.get(), back.get()}; }

private:
    void setYaw(float degrees);

    const int pairIndex;
    Ptr<Sprite3D> front, back;
    float closeDelay = 0;
    bool turning = false, open = false, matched = false;
};

/// A memory game: the reader turns over two cards at a time to find equal pairs. The positions of the cards
/// are random. At the beginning all cards are open for a moment.
class MemoryGame : public PageItemContainer {
public:
    MemoryGame(Page& page, Ptr<DTOMemoryGame> record);

    /// Called when the reader touches a closed card.
    void onCardTouched();
    /// Called when a card has opened. If it is the second card of a move, compares it with the first card.
    void addOpenedCardCheckingGameRules(MemoryCard& card);
    void addMoves(int count);

    void update(float dt) override;
    bool wasTouched() override;

private:
    void addCards();
    void shuffleCards();
    void initialLogic(); ///< closes the cards that are open at the beginning, after a delay
    void handleFoundPair(MemoryCard& one, MemoryCard& other);
    void finishGame();

    std::vector<Ptr<MemoryCard>> cards;
    std::vector<Ptr<MemoryCard>> openedCards; ///< the open cards of the current move, or of the last mistake
    Ptr<Text> movesText, timeText;
    /// the remaining time at the beginning of the game, in which all cards are open
    float secondsUntilCardsClose = 0;
    bool started = false; ///< whether the game has started; it starts when the reader first sees it
    int moves = 0, remainingPairs = 0;
    /// the seconds since the first touch, without the time in which the page was paused
    std::optional<double> secondsPlayed;
};

} // namespace pagemoor
