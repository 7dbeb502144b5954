#pragma once

#include "DTO/game/DTOGeniusSong.h"
#include "DTO/game/DTOPianoSong.h"
#include "utility/Ptr.h"

#include <vector>

namespace pagemoor {

/// A note of a song: the index of the key that plays it, and the delay before the note in seconds. In an
/// empty note, both values are -1.
struct TSongNote {
    int noteIndex = -1;
    float delayBeforeNote = -1;
};

/// A list of notes and the position of the current note. Only the first `playableNoteCount` notes are played.
class Song {
public:
    /// Moves to the next note and returns it. Returns an empty note after the last one.
    TSongNote getNextNote();
    /// Returns an empty note if `index` is negative or not less than `playableNoteCount`.
    TSongNote getNoteAt(int index) const {
        return index >= 0 && index < playableNoteCount ? notes[index] : TSongNote();
    }
    /// Returns the key index of the current note, or -1 if there is no current note.
    int getCurrentNoteIndex() const { return getNoteAt(positionInNotes).noteIndex; }
    /// Returns the key index of the note that `getNextNote` will return.
    int getNextNoteIndex() const { return getNoteAt(positionInNotes + 1).noteIndex; }
    int getFirstNoteIndex() const { return getNoteAt(0).noteIndex; }
    bool isAtLastNote() const { return positionInNotes >= playableNoteCount - 1; }
    bool hasFinishedSong() const { return positionInNotes >= playableNoteCount; }
    void reset() { positionInNotes = -1; }
    const std::vector<TSongNote>& getAllNotes() const { return notes; }
    /// Returns the time in seconds from the beginning of the song to the last note that is played.
    float getDuration() const { return getDurationOfNotes(playableNoteCount); }
    /// Returns the time in seconds from the beginning to the end of the whole song, even if only a part of
    /// the song is played.
    float getCompleteDuration() const { return getDurationOfNotes(notes.size()); }

protected:
    float getDurationOfNotes(std::size_t count) const;

    std::vector<TSongNote> notes;
    int playableNoteCount = 0; ///< `GeniusSong` increases this number in each round
    int positionInNotes = -1;  ///< the index of the current note in `notes`; -1 before the first note
};

/// A random melody. It begins with a single note and becomes one note longer in each round.
class GeniusSong : public Song {
public:
    /// The melody has no notes if `record` is null or if there are fewer than two keys.
    GeniusSong(const kiv::util::Ptr<DTOGeniusSong>& record, int numberOfKeys);

    /// Returns the indexes of all keys of the game. `getAllNotes` returns the notes of the melody.
    std::vector<int> getNotes() const;

    /// Makes the melody one note longer. Returns false if it is already complete.
    bool addOneNote();
    void shortenToOneNote();

private:
    int numberOfKeys;
};

/// The song of a piano. It consists either of random notes or of the notes in "Notes Sequence".
class PianoSong : public Song {
public:
    explicit PianoSong(const kiv::util::Ptr<DTOPianoSong>& record);

private:
    void addRandomNotes(const DTOPianoSong& record);
    void read(const DTOPianoSong& record);
};

} // namespace pagemoor
