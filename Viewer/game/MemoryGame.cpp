#include "Viewer/game/MemoryGame.h"

#include "DTO/util/PMLanguage.h"
#include "Viewer/book/Page.h"
#include "Viewer/game/PositionCheck.h"
#include "Viewer/text/PMTime.h"
#include "utility/Log.h"
#include "utility/Random.h"

namespace pagemoor {

using kiv::util::Random;
using kiv::util::log::Log;

namespace {

constexpr float showTime = 3, failedPairTime = 1.2f;
constexpr float degreesPerStep = 15; ///< the rotation of a card in 1/60 s

} // namespace

// --- Cards

MemoryCard::MemoryCard(Page& page, Ptr<DTOMemoryCard> record, int pairIndex)
    : PageItem(page, record), pairIndex(pairIndex),
      front(make<Sprite3D>(getPage(), record->getSpriteFront())),
      back(make<Sprite3D>(getPage(), record->getSpriteBehind())) {
    // The back is only visible when the card is rotated by half a turn. Without mirroring, its image would
    // then be reversed.
    back->setMirrored(true);
    for (const auto& image : {front, back}) {
        image->setShape(nullptr); // otherwise the image would receive the touches for the card
        addChild(image);
    }
    setContentSize(front->getContentSize());
    shapeWithoutDTO();
    setYaw(0);
}

/// Rotates the card, and shows only the image that is then nearer to the reader. At 0 degrees this is the
/// image with the greater "Distance Z", or the front if both distances are equal.
void MemoryCard::setYaw(float degrees) {
    for (const auto& image : {front, back}) image->setRotation3D({degrees});
    bool frontIsNearer =
        front->getDTOAs<DTOSprite3D>()->getZDistance() >= back->getDTOAs<DTOSprite3D>()->getZDistance();
    bool turnedAway = degrees > 90 && degrees < 270;
    front->setVisible(frontIsNearer != turnedAway);
    back->setVisible(frontIsNearer == turnedAway);
}

void MemoryCard::turnOver(float delay) {
    closeDelay = delay;
    turning = true;
}

void MemoryCard::update(float dt) {
    PageItem::update(dt);
    if (!turning) return;
    if (open && (closeDelay -= dt) > 0) return;
    const float end = open ? 360 : 180,
                yaw = std::min(front->getRotation3D().yaw + degreesPerStep * (60 * dt), end);
    setYaw(yaw < 360 ? yaw : 0);
    if (yaw < end) return;
    open = !open;
    // If `turnOver` was called with a delay while the card was opening, close the card after this delay.
    turning = open && closeDelay > 0;
    if (auto* game = findParent<MemoryGame>(); game && open) game->addOpenedCardCheckingGameRules(*this);
}

bool MemoryCard::pageitemOnTouchBegan(Point point) {
    PageItem::pageitemOnTouchBegan(point);
    auto* game = findParent<MemoryGame>();
    if (!game || turning || matched || open) return true;
    game->onCardTouched();
    turnOver();
    return true;
}

// --- Setup

MemoryGame::MemoryGame(Page& page, Ptr<DTOMemoryGame> record)
    : PageItemContainer(page, record), movesText(addCounterText(*this, record->getMovesText())),
      timeText(addCounterText(*this, record->getTimeText())) {
    if (movesText && timeText) {
        movesText->updateText("0");
        timeText->updateText("00:00");
    }
    Random::seedForGame();
    addCards();
    shuffleCards();
    secondsUntilCardsClose = showTime;
    for (const auto& card : cards) card->turnOver();
}

void MemoryGame::addCards() {
    int pair = -1;
    for (const auto& card : getDTOAs<DTOMemoryGame>()->getMemoryCards()) {
        ++pair;
        if (!PMLanguage::isElementForLanguage(card->getLanguage(), getBook().getLanguage())) continue;
        if (!card->getSpriteFront() || !card->getSpriteBehind()) {
            Log::WriteError("A memory card of this game is not shown, because its \"Sprite Front\" or its "
                            "\"Sprite Behind\" is missing");
            continue;
        }
        for (int i = 0; i < 2; ++i) {
            cards.push_back(make<MemoryCard>(getPage(), card, pair));
            addToItems(cards.back());
            addChild(cards.back());
        }
        ++remainingPairs;
    }
}

void MemoryGame::shuffleCards() {
    auto positions = getDTOAs<DTOMemoryGame>()->getCardPositions();
    if (!hasEnoughPositions(cards.size(), positions.size(), "Cards Positions")) return;
    Random::shuffle(positions);
    for (std::size_t i = 0; i < cards.size(); ++i) cards[i]->setPosition(positions[i]);
}

void MemoryGame::initialLogic() {
    for (const auto& card : cards) card->turnOver(showTime - 1);
}

// --- Play

void MemoryGame::update(float dt) {
    if (!started && !isVisibleToReader()) return;
    if (!std::exchange(started, true)) scheduleOnce("initialLogic", 1, [this](float) { initialLogic(); });
    secondsUntilCardsClose = std::max(0.0f, secondsUntilCardsClose - dt);
    if (!secondsPlayed || remainingPairs == 0) return;
    *secondsPlayed += dt;
    if (timeText) timeText->updateText(PMTime::minutesAndSeconds(std::int64_t(*secondsPlayed)));
}

void MemoryGame::onCardTouched() {
    forceRunActionById(getDTOAs<DTOMemoryGame>()->getClickId());
    if (!secondsPlayed) secondsPlayed = 0;
}

void MemoryGame::addMoves(int count) {
    moves += count;
    if (movesText) movesText->updateText(std::to_string(moves));
}

void MemoryGame::addOpenedCardCheckingGameRules(MemoryCard& card) {
    if (secondsUntilCardsClose > 0) return;
    // The cards of the last mistake need not stay open any longer, because the reader has opened the next
    // card.
    if (openedCards.size() == 2)
        for (const auto& failed : std::exchange(openedCards, {})) failed->skipCloseDelay();
    openedCards.emplace_back(&card);
    if (openedCards.size() == 1) return;
    const Ptr<MemoryCard> first = openedCards.front();
    addMoves(1);
    if (first->getPairIndex() == card.getPairIndex()) return handleFoundPair(*first, card);
    for (auto* failed : {first.get(), &card}) failed->turnOver(failedPairTime);
    forceRunActionById(getDTOAs<DTOMemoryGame>()->getOpenedFailId());
}

void MemoryGame::handleFoundPair(MemoryCard& one, MemoryCard& other) {
    openedCards.clear();
    one.setMatched();
    other.setMatched();
    forceRunActionById(getDTOAs<DTOMemoryGame>()->getOpenedId());
    if (--remainingPairs == 0) finishGame();
}

void MemoryGame::finishGame() {
    const auto record = getDTOAs<DTOMemoryGame>();
    setTouched(true);
    forceRunActionById(record->getFinishedId());
    forceRunActionById(getResultAction(*record, moves));
}

bool MemoryGame::wasTouched() {
    return std::ranges::any_of(cards, [](const auto& card) { return card->wasTouched(); });
}

} // namespace pagemoor
