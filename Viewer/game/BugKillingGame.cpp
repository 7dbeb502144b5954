#include "Viewer/game/BugKillingGame.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/game.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/game/Bug.h"
#include "Viewer/text/PMTime.h"
#include "utility/Clock.h"

namespace pagemoor {

namespace {

bool isBookPlayed() {
    return ProductMonitor::Get().getIsExecution() || ProductMonitor::Get().getIsAutomatedTest();
}

void show(const Page& page, int textId, const std::string& shown) {
    if (auto* text = dynamic_cast<Text*>(page.findItem(std::to_string(textId)))) text->updateText(shown);
}

} // namespace

BugKillingGame::BugKillingGame(Page& page, Ptr<DTOBugKillingGame> record)
    : SpriteFactory(page, record), record(record), bugSpawners{{record->getDtoBadBugSprite(), 240},
                                                               {record->getDtoGoodBugSprite(), 400},
                                                               {record->getDtoBigBadBugSprite(), 500},
                                                               {record->getDtoBigGoodBugSprite(), 700}} {
    showManyBadBugs({512, 368});
}

void BugKillingGame::showManyBadBugs(Point place) {
    if (isBookPlayed()) addFiveBugs(record->getDtoBadBugSprite(), place);
}

void BugKillingGame::showManyGoodBugs(Point place) { addFiveBugs(record->getDtoGoodBugSprite(), place); }

void BugKillingGame::addFiveBugs(const Ptr<DTOSprite>& bugRecord, Point place) {
    for (int i = 0; i < 5; ++i)
        if (auto sprite = addSprite(bugRecord)) sprite->setPosition(place);
}

void BugKillingGame::onEnter() {
    SpriteFactory::onEnter();
    // The page usually reports unknown ids, but only if they are stored as texts. These two ids are stored as
    // numbers, so they are checked here.
    for (auto [key, id] :
         {std::pair("Score Text Id", record->getScoreTextId()), {"Time Text Id", record->getTimeTextId()}}) {
        if (id == 0 || findItem(std::to_string(id))) continue;
        ErrorContext place(*record);
        kiv::util::log::Log::WriteError("\"" + std::string(key) + "\" refers to the item " +
                                        std::to_string(id) + ", which does not exist on this page");
    }
}

void BugKillingGame::update(float dt) {
    if (!isBookPlayed() || ended || !isVisibleToReader()) return;
    updateTime();
    for (unprocessedTimeSteps += 60 * dt; unprocessedTimeSteps >= 0.5f; --unprocessedTimeSteps)
        for (auto& spawner : bugSpawners) {
            if (spawner.elapsedTimeSteps > spawner.timeStepsBetweenBugs) {
                addSprite(spawner.bugRecord);
                spawner.elapsedTimeSteps = 0;
            }
            ++spawner.elapsedTimeSteps;
        }
}

void BugKillingGame::updateTime() {
    std::int64_t second = kiv::util::Clock::seconds();
    if (second == previousTimeInSeconds) return;
    previousTimeInSeconds = second;
    show(getPage(), record->getTimeTextId(), PMTime::minutesAndSeconds(--remainingSeconds));
    if (remainingSeconds == 0) endGame();
}

void BugKillingGame::updateScore() {
    constexpr std::size_t digits = 3;
    std::string text = std::to_string(++score);
    show(getPage(), record->getScoreTextId(), text.insert(0, digits - std::min(digits, text.size()), '0'));
}

void BugKillingGame::endGame() {
    ended = true;
    for (const char* id : DTOBugKillingGame::endActionIds) forceRunActionById(id);
    for (const auto& sprite : getSprites())
        if (auto bug = cast<Bug>(sprite)) bug->setDestroyed();
}

} // namespace pagemoor
