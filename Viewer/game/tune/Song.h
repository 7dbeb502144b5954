#pragma once

#include "DTO/game/DTOGeniusSong.h"
#include "DTO/game/DTOPianoSong.h"
#include "utility/Ptr.h"

#include <vector>

namespace pagemoor {

/// One step of a song: a key, and how many seconds it waits before it sounds.
struct TSongNote {
    int note = -1;
    float delay = -1;
};

/// The notes of a tune, and how far somebody has come in it: a game that plays it, or the reader after it.
class Song {
public:
    /// Goes on by a note; -1 past the end.
    TSongNote getNextNote();
    /// -1 outside of the part that counts now.
    TSongNote at(int index) const { return index >= 0 && index < length ? notes[index] : TSongNote(); }
    /// The note last taken; -1 before the first and past the end.
    int getCurrentNoteIndex() const { return at(position).note; }
    int getFirstNoteIndex() const { return at(0).note; }
    bool isAtLastNote() const { return position >= length - 1; }
    bool hasFinishedSong() const { return position >= length; }
    void reset() { position = -1; }
    const std::vector<TSongNote>& getSteps() const { return notes; }
    /// Seconds until the last note sounds, of those that count now or of all.
    float getDuration() const { return durationOf(length); }
    float getWholeDuration() const { return durationOf(notes.size()); }

protected:
    float durationOf(std::size_t count) const;

    std::vector<TSongNote> notes;
    int length = 0; ///< of the part that counts now
    int position = -1;
};

/// A tune of chance that begins with a single note and grows by one with every round.
class GeniusSong : public Song {
public:
    /// For so many keys. Without a description, or with fewer than two keys, it has no notes.
    GeniusSong(const kiv::util::Ptr<DTOGeniusSong>& description, int numberOfKeys);

    /// All keys that the tune is drawn from.
    std::vector<int> getNotes() const;

    /// Answers whether there was another note to add.
    bool grow();
    void shrink();

private:
    int numberOfKeys;
};

/// A listed tune, or one of chance.
class PianoSong : public Song {
public:
    explicit PianoSong(const kiv::util::Ptr<DTOPianoSong>& description);

private:
    void draw(const DTOPianoSong& description);
    void read(const DTOPianoSong& description);
};

} // namespace pagemoor
