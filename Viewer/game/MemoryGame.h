#pragma once

#include "DTO/game/DTOMemoryCard.h"
#include "DTO/game/DTOMemoryGame.h"
#include "Viewer/game/Counting.h"
#include "Viewer/plain/Sprite3D.h"

namespace pagemoor {

/// A card that turns about its upright middle: at 0 degrees its front hides what is behind, at 180 it is
/// open.
class MemoryCard : public PageItem {
public:
    /// Cards of the same pair belong together.
    MemoryCard(Page& page, Ptr<DTOMemoryCard> dto, int pair);

    int getPair() const { return pair; }
    /// To the other side, after so many seconds.
    void turn(float delay = 0);
    /// What waits to turn does so now.
    void hurry() { closeDelay = 0; }
    /// It stays open.
    void setMatched() { matched = true; }

    void update(float dt) override;
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override { return {front.get(), behind.get()}; }

private:
    void setYaw(float degrees);

    const int pair;
    Ptr<Sprite3D> front, behind;
    float closeDelay = 0;
    bool turning = false, open = false, matched = false;
};

/// Cards in pairs, dealt at random. All are shown for a moment; then the reader opens two at a time.
class MemoryGame : public PageItemContainer {
public:
    MemoryGame(Page& page, Ptr<DTOMemoryGame> dto);

    /// The reader turns a card.
    void onCardTouched();
    /// It now lies open.
    void addOpenedCardCheckingGameRules(MemoryCard& card);
    void addMoves(int more);

    void update(float dt) override;
    bool wasTouched() override;

private:
    const DTOMemoryGame& description() const { return static_cast<DTOMemoryGame&>(*dto); }
    void addCards();
    void shuffleCards();
    void initialLogic();
    void pairFound(MemoryCard& one, MemoryCard& other);
    void finish();

    std::vector<Ptr<MemoryCard>> cards, openedCards;
    Ptr<MemoryCard> firstCard; ///< of the two that are being compared
    Ptr<Text> movesText, timeText;
    float startCountdown = 0; ///< seconds while the cards are shown
    bool begun = false;       ///< once somebody could see it
    int moves = 0, pairsLeft = 0;
    std::optional<double> playTime; ///< seconds since the first touch, without those in which the page rests
};

} // namespace pagemoor
