#pragma once

#include "DTO/game/DTOPiano.h"
#include "DTO/game/DTOPianoKey.h"
#include "Viewer/game/tune/LitKey.h"
#include "Viewer/game/tune/Song.h"
#include "Viewer/plain/PageItemContainer.h"

#include <map>

namespace pagemoor {

class PianoKey : public LitKey {
public:
    PianoKey(Page& page, Ptr<DTOPianoKey> dto) : LitKey(page, std::move(dto)) {}

    int getNoteIndex() const { return getDTOAs<DTOPianoKey>()->getNoteIndex(); }
    /// Runs the key's touch action.
    void play(bool withFlash);
    void lightUp(float seconds);
    void lightOut(float seconds) { shine(engine::fadeOut(seconds)); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;

private:
    bool soundsAtEnd = true;
};

/// Teaches a song: the next key lights up until it is pressed, and a wrong one begins again. Then the piano
/// plays the song itself, and from then on everybody plays what he likes.
class Piano : public PageItemContainer {
public:
    Piano(Page& page, Ptr<DTOPiano> dto);

    virtual void onKeyPressed(int note);
    /// A window that closes takes the tune along.
    void update(float dt) override;

private:
    void begin() override { lightUpNextNote(); }
    void lightUpNextNote();
    void playNextNote();
    /// Null when no key has the note.
    PianoKey* keyOf(int note) const;

    PianoSong song;
    std::map<int, Ptr<PianoKey>> keys; ///< by their notes
    Ptr<engine::Action> nextNote;      ///< of the tune that the piano plays
    int litNote = -1, previousLitNote = -1;
    bool playingBack = false;
};

} // namespace pagemoor
