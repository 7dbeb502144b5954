#pragma once

#include "DTO/game/DTOGeniusGame.h"
#include "DTO/game/DTOGeniusNote.h"
#include "Viewer/game/Counting.h"
#include "Viewer/game/tune/LitKey.h"
#include "Viewer/game/tune/Song.h"

namespace pagemoor {

/// How long a key lights up, stays lit and goes out, in seconds.
struct LightTimes {
    float up, on, out;
};

/// One of the keys. Its two other pictures show it at rest and held.
class GeniusNote : public LitKey {
public:
    GeniusNote(Page& page, Ptr<DTOGeniusNote> dto);

    void setIndex(int i) { index = i; }
    /// Runs the key's touch action, with light when the game plays it.
    void play(bool withLight);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;
    Looks getLooks() override { return {releasedImage.get()}; }
    /// Of its light: that is what players look at.
    std::uint8_t getOpacity() override { return getBaseImage() ? getBaseImage()->getOpacity() : 0; }

private:
    Ptr<engine::Sprite> addImage(const std::string& path);
    void showPressed(bool pressed);
    void lightUp(const LightTimes& times);

    Ptr<engine::Sprite> releasedImage, pressedImage; ///< null when missing
    int index = -1;
};

/// Plays a tune on its keys, one note longer every time, and waits for the reader to play it after. A wrong
/// key begins again with one note, of the same tune. An action starts it.
class GeniusGame : public PageItemContainer {
public:
    GeniusGame(Page& page, Ptr<DTOGeniusGame> dto);

    void startGeniusGame() { playSong(description().getTimeToStartGame()); }
    virtual void onKeyPressed(int note);
    /// The game plays, or is over.
    bool refusesTouches() const;
    LightTimes getLightTimes() const;

    /// Rounds since the last wrong key.
    void addRound(int rounds);
    void addCount(int rounds) { count += rounds; }
    /// The longest run of rounds.
    void addScore(int rounds);

    void update(float dt) override;

private:
    const DTOGeniusGame& description() const { return static_cast<DTOGeniusGame&>(*dto); }
    void playSong(float wait);
    void breakOff();
    void playNote(int index);
    /// Not once somebody has stopped it: then the keys answer.
    bool isPlaying() const;
    void failSequence();
    void finishGame();

    std::vector<Ptr<GeniusNote>> notes;
    Ptr<Text> roundText, scoreText; ///< null when the game has none
    GeniusSong song;
    Ptr<engine::Action> step; ///< to the next note that the game plays
    float pause = 0;          ///< seconds before the tune that is played now
    float lockTimer = 0;      ///< seconds for which the keys wait before and while the tune is played
    bool unheard = false;     ///< it broke off, for nobody saw who played
    bool ended = false;
    int failures = 0, round = 0, count = 0, score = 0;
};

} // namespace pagemoor
