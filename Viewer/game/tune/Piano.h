#pragma once

#include "DTO/game/DTOPiano.h"
#include "DTO/game/DTOPianoKey.h"
#include "Viewer/game/tune/InstrumentKey.h"
#include "Viewer/game/tune/Song.h"
#include "Viewer/plain/PageItemContainer.h"

#include <map>

namespace pagemoor {

class PianoKey : public InstrumentKey {
public:
    PianoKey(Page& page, Ptr<DTOPianoKey> record) : InstrumentKey(page, std::move(record)) {}

    int getNoteIndex() const { return getDTOAs<DTOPianoKey>()->getNoteIndex(); }
    /// Plays the note by running the touch action of the key. If `withFlash` is true, the key also lights up
    /// for a moment.
    void play(bool withFlash);
    void fadeLightIn(float seconds);
    void fadeLightOut(float seconds) { runActionOnLight(engine::fadeOut(seconds)); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;

private:
    bool playsOnRelease = true; ///< false if the note was already played when the key was pressed
};

/// A piano that teaches a song. The next key of the song lights up until the reader presses it. After a wrong
/// key, the song begins again. At the end, the piano plays the whole song, and then the reader can play
/// freely.
class Piano : public PageItemContainer {
public:
    Piano(Page& page, Ptr<DTOPiano> record);

    virtual void onKeyPressed(PianoKey& pressedKey);
    /// Stops the song if the popup or tool bar around the piano closes.
    void update(float dt) override;

private:
    void onEnterRunningBook() override { lightUpNextNote(); }
    void lightUpNextNote();
    void playNextNote();
    /// Returns the key that plays a note, or null.
    PianoKey* findKey(int note) const;

    PianoSong song;
    std::map<int, Ptr<PianoKey>> keys; ///< the piano keys that have a "Note Index", by this index
    /// The action that plays the next note when the piano plays the song automatically.
    Ptr<engine::Action> nextNoteAction;
    int litNote = -1, previousLitNote = -1;
    bool playingBack = false;
};

} // namespace pagemoor
