#pragma once

#include "DTO/game/DTOGeniusGame.h"
#include "DTO/game/DTOGeniusNote.h"
#include "Viewer/game/GameCounter.h"
#include "Viewer/game/tune/InstrumentKey.h"
#include "Viewer/game/tune/Song.h"

namespace pagemoor {

/// The durations of the light on a key.
struct LightTimes {
    float fadeInSeconds, litSeconds, fadeOutSeconds;
};

/// A key that plays a note. The key consists of a light, an image for the released key and an image for the
/// pressed key.
class GeniusNote : public InstrumentKey {
public:
    GeniusNote(Page& page, Ptr<DTOGeniusNote> record);

    void setNoteIndex(int i) { noteIndex = i; }
    /// Plays the note by running the touch action of the key. `withLight` also lights up the key.
    void play(bool withLight);

    bool ignoresSecondTap() const override;
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    DrawnNodes getDrawnNodes() override { return {releasedImage.get()}; }
    /// Returns the opacity of the light. The opacity is 255 until the key is lit for the first time.
    std::uint8_t getOpacity() override { return getImageNode() ? getImageNode()->getOpacity() : 0; }

private:
    Ptr<engine::Sprite> addImage(const std::string& path);
    void showPressed(bool pressed);
    void lightUp(const LightTimes& times);

    Ptr<engine::Sprite> releasedImage, pressedImage; ///< null if the book defines none
    int noteIndex = -1;
};

/// A game in which the reader repeats a melody. The game plays the melody on its keys, and then the reader
/// plays it. The melody becomes one note longer in each round. After a mistake, the same melody begins again
/// with one note. The game begins when an action of the book starts it.
class GeniusGame : public PageItemContainer {
public:
    GeniusGame(Page& page, Ptr<DTOGeniusGame> record);

    void startGeniusGame() { playSong(getDTOAs<DTOGeniusGame>()->getTimeToStartGame()); }
    virtual void onKeyPressed(int note);
    /// Returns whether the reader would make a mistake by playing this note now.
    bool isMistake(int note) const;
    /// Returns whether the keys ignore touches, for example while the game plays the melody.
    bool ignoresTouches() const;
    LightTimes getLightTimes() const;

    /// Adds `rounds` to the number in the "Round Text".
    void addRound(int rounds);
    /// Adds `rounds` to the number of rounds since the last mistake. The game compares this number with the
    /// score, but does not display it.
    void addCount(int rounds) { roundsWithoutMistake += rounds; }
    /// Adds `rounds` to the score, and updates the text that shows the score. The score is the highest number
    /// of rounds without a mistake.
    void addScore(int rounds);

    void update(float dt) override;

private:
    void playSong(float wait);
    void interruptMelody();
    void playNote(int index);
    /// Returns whether the game is playing the melody. The result must be false if an action of the book has
    /// stopped the melody. Otherwise the keys would ignore touches forever.
    bool isPlaying() const;
    void restartAfterMistake();
    void finishGame();

    std::vector<Ptr<GeniusNote>> notes;
    Ptr<Text> roundText, scoreText; ///< null if the book defines none
    GeniusSong song;
    Ptr<engine::Action> nextNoteAction; ///< the action that plays the next note of the melody
    float secondsBeforeMelody = 0;
    /// the seconds for which the keys still ignore touches, for example until the end of the melody
    float touchLockTimer = 0;
    bool melodyInterrupted = false; ///< whether the melody was stopped because the game became invisible
    bool ended = false;
    int failures = 0, round = 0, roundsWithoutMistake = 0, score = 0;
};

} // namespace pagemoor
