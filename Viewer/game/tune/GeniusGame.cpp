#include "Viewer/game/tune/GeniusGame.h"

#include "DTO/book/ErrorContext.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::log::Log;

// --- Keys

GeniusNote::GeniusNote(Page& page, Ptr<DTOGeniusNote> record)
    : InstrumentKey(page, record), releasedImage(addImage(record->getImageReleased())),
      pressedImage(addImage(record->getImagePressed())) {
    if (getContentSize().isEmpty() && releasedImage) setContentSize(releasedImage->getContentSize());
    Point centre{getContentSize().width / 2, getContentSize().height / 2};
    for (const auto& image : {releasedImage, pressedImage})
        if (image) image->setPosition(centre);
    showPressed(false);
    if (record->getImageReleased().empty()) {
        ErrorContext place(*record);
        Log::WriteError("This note is invisible, because it has no \"Image Released\". \"Image Path\" is "
                        "only its highlight");
    }
    if (auto* light = getImageNode()) {
        light->setVisible(false);
        light->setAnchorPoint({0.5f, 0.5f});
        light->setPosition(centre);
        reorderChild(*light, 1);
    }
}

Ptr<engine::Sprite> GeniusNote::addImage(const std::string& path) {
    if (path.empty()) return nullptr;
    auto image = PMResourceManager::spriteFromFileOrSpriteSheet(path);
    addChild(image);
    return image;
}

void GeniusNote::showPressed(bool pressed) {
    if (!pressedImage || !releasedImage) pressed = false;
    if (releasedImage) releasedImage->setVisible(!pressed);
    if (pressedImage) pressedImage->setVisible(pressed);
}

void GeniusNote::play(bool withLight) {
    runMainAction();
    if (auto* game = findParent<GeniusGame>(); game && withLight) lightUp(game->getLightTimes());
}

void GeniusNote::lightUp(const LightTimes& times) {
    if (!getImageNode()) return;
    getImageNode()->setVisible(true);
    runActionOnLight(engine::sequence({engine::fadeIn(times.fadeInSeconds), engine::delay(times.litSeconds),
                                       engine::fadeOut(times.fadeOutSeconds)}));
}

bool GeniusNote::ignoresSecondTap() const {
    const auto* game = findParent<GeniusGame>();
    return game && !game->ignoresTouches() && game->isMistake(noteIndex);
}

bool GeniusNote::pageitemOnTouchBegan(Point point) {
    auto* game = findParent<GeniusGame>();
    if (!game || game->ignoresTouches()) return false;
    auto record = getDTOAs<DTOGeniusNote>();
    lightUp({record->getLightUpDuration(), record->getLightOnDuration(), record->getLightOutDuration()});
    showPressed(true);
    game->onKeyPressed(noteIndex);
    return InstrumentKey::pageitemOnTouchBegan(point);
}

void GeniusNote::onTouchEnded(Point point) {
    InstrumentKey::onTouchEnded(point);
    showPressed(false);
}

// --- The game

GeniusGame::GeniusGame(Page& page, Ptr<DTOGeniusGame> record)
    : PageItemContainer(page, record), roundText(addCounterText(*this, record->getRoundText())),
      scoreText(addCounterText(*this, record->getScoreText())),
      song(record->getGeniusSong(), int(record->getNotes().size())),
      touchLockTimer(song.getCompleteDuration()) {
    for (const auto& noteRecord : record->getNotes()) {
        auto note = make<GeniusNote>(getPage(), noteRecord);
        note->setNoteIndex(int(notes.size()));
        notes.push_back(note);
        addItem(note);
    }
    if (song.getFirstNoteIndex() < 0)
        Log::WriteError("This game has no melody. Add a \"Song\" with a \"Number Of Aleatory Notes\", and at "
                        "least two \"Notes\"");
}

LightTimes GeniusGame::getLightTimes() const {
    const auto record = getDTOAs<DTOGeniusGame>();
    return {record->getLightUpDuration(), record->getLightOnDuration(), record->getLightOutDuration()};
}

bool GeniusGame::ignoresTouches() const {
    return ended ? !getDTOAs<DTOGeniusGame>()->getAllowPianoAfterEnd() : isPlaying() || touchLockTimer > 0;
}

void GeniusGame::update(float dt) {
    PageItemContainer::update(dt);
    // If the game becomes invisible, the melody stops, and later begins again. The waiting time before the
    // melody passes even if "Visible" hides the game. But it does not pass if a container hides the game, for
    // example a closed popup.
    const bool isBeforeMelody = melodyInterrupted || isScheduled("playSong");
    const bool isHidden = isBeforeMelody ? isHiddenByContainer() : !isVisibleToReader();
    if ((isBeforeMelody || isPlaying()) && isHidden) return interruptMelody();
    if (std::exchange(melodyInterrupted, false)) playSong(secondsBeforeMelody);
    touchLockTimer = std::max(0.0f, touchLockTimer - dt);
}

// --- The game plays the melody

void GeniusGame::playSong(float wait) {
    secondsBeforeMelody = wait;
    touchLockTimer = wait + song.getDuration();
    song.reset();
    stopAction(nextNoteAction.get());
    auto playWhenVisible = [this](float) {
        if (!isVisibleToReader()) return;
        playNote(0);
        unschedule("playSong");
    };
    schedule("playSong", 0, playWhenVisible, unlimitedCallCount, wait);
}

bool GeniusGame::isPlaying() const {
    return isScheduled("playSong") || (nextNoteAction && nextNoteAction->isScheduled());
}

void GeniusGame::interruptMelody() {
    melodyInterrupted = true;
    unschedule("playSong");
    stopAction(nextNoteAction.get());
}

void GeniusGame::playNote(int index) {
    const auto next = song.getNoteAt(index);
    if (next.noteIndex < 0) return;
    nextNoteAction = runAction(
        engine::sequence({engine::delay(next.delayBeforeNote), engine::createCallAction([this, next, index] {
                              notes[next.noteIndex]->play(true);
                              playNote(index + 1);
                          })}));
}

// --- The reader repeats the melody

bool GeniusGame::isMistake(int note) const {
    return !ended && song.getFirstNoteIndex() >= 0 && song.getNextNoteIndex() != note;
}

void GeniusGame::onKeyPressed(int note) {
    if (ended || song.getFirstNoteIndex() < 0) return;
    setTouched(true);
    if (isMistake(note)) return restartAfterMistake();
    song.getNextNote(); // moves to the note that the reader has played
    if (!song.isAtLastNote()) return;
    addRound(1);
    if (roundsWithoutMistake >= score) addScore(1);
    addCount(1);
    if (song.addOneNote())
        playSong(getDTOAs<DTOGeniusGame>()->getTimeToRestart());
    else
        finishGame();
}

void GeniusGame::restartAfterMistake() {
    const auto record = getDTOAs<DTOGeniusGame>();
    ++failures;
    song.shortenToOneNote();
    runActionById(record->getOnFailSequence());
    playSong(record->getTimeToResetGame());
    addRound(-round);
    roundsWithoutMistake = 0;
}

void GeniusGame::finishGame() {
    const auto record = getDTOAs<DTOGeniusGame>();
    ended = true;
    runActionById(record->getOnFinishGame());
    forceRunActionById(getResultAction(*record, failures));
}

void GeniusGame::addRound(int rounds) {
    round += rounds;
    if (roundText) roundText->updateText(std::to_string(round));
}

void GeniusGame::addScore(int rounds) {
    score += rounds;
    if (scoreText) scoreText->updateText(std::to_string(score));
}

} // namespace pagemoor
