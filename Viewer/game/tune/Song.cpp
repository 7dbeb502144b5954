#include "Viewer/game/tune/Song.h"

#include "DTO/util/AssertError.h"
#include "utility/Log.h"
#include "utility/Random.h"

#include <algorithm>
#include <numeric>

namespace pagemoor {

using kiv::util::Ptr;
using kiv::util::Random;
using kiv::util::log::Log;

static constexpr int maxNotes = 10'000; // prevents huge songs if the number in the book file is wrong

TSongNote Song::getNextNote() {
    positionInNotes = std::min(positionInNotes + 1, playableNoteCount);
    return getNoteAt(positionInNotes);
}

float Song::getDurationOfNotes(std::size_t count) const {
    return std::accumulate(notes.begin(), notes.begin() + count, 0.0f,
                           [](float sum, const TSongNote& note) { return sum + note.delayBeforeNote; });
}

// --- The melody of a genius game

GeniusSong::GeniusSong(const Ptr<DTOGeniusSong>& record, int numberOfKeys) : numberOfKeys(numberOfKeys) {
    Random::seedForGame();
    if (!record || numberOfKeys < 2) return;
    std::vector<int> pool;
    for (int i = 0; i < std::min(record->getNumberOfSequences(), maxNotes); ++i) {
        int note;
        if (record->getAllowRepeatingNotes()) {
            do note = Random::nextIntegerBelow(numberOfKeys);
            while (!notes.empty() && note == notes.back().noteIndex);
        } else {
            if (pool.empty()) pool = getNotes();
            auto drawn = pool.begin() + Random::nextIntegerBelow(int(pool.size()));
            note = *drawn;
            pool.erase(drawn);
        }
        notes.push_back({note, record->getDelayToAleatoryNotes()});
    }
    shortenToOneNote();
}

std::vector<int> GeniusSong::getNotes() const {
    std::vector<int> keys(std::size_t(std::max(numberOfKeys, 0)));
    std::iota(keys.begin(), keys.end(), 0);
    return keys;
}

bool GeniusSong::addOneNote() {
    if (playableNoteCount >= int(notes.size())) return false;
    ++playableNoteCount;
    return true;
}

void GeniusSong::shortenToOneNote() { playableNoteCount = std::min(1, int(notes.size())); }

// --- The song of a piano

PianoSong::PianoSong(const Ptr<DTOPianoSong>& record) {
    Random::seedForGame();
    if (!record) return;
    if (record->getGenerateAleatorySongs())
        addRandomNotes(*record);
    else
        read(*record);
    playableNoteCount = int(notes.size());
}

void PianoSong::addRandomNotes(const DTOPianoSong& record) {
    if (record.getMaximumIndex() < 1) return;
    // Compatibility: existing books were made for delays that are cut to whole seconds, and for 4 additional
    // seconds before the first note.
    constexpr float beforeFirst = 4;
    for (int i = 0; i < std::min(record.getNumberOfSequences(), maxNotes); ++i) {
        float delay = record.getDelayToAleatoryNotes() + (i == 0 ? beforeFirst : 0);
        notes.push_back({Random::nextIntegerBelow(record.getMaximumIndex()), float(int(delay))});
    }
}

void PianoSong::read(const DTOPianoSong& record) {
    const auto& keys = record.getNotesSequenc();
    const auto& delays = record.getNotesTimeIntervals();
    if (keys.size() != delays.size()) {
        Log::WriteError("\"Notes Sequence\" contains " + std::to_string(keys.size()) +
                        " notes, but \"Notes Time Intervals\" contains " + std::to_string(delays.size()) +
                        " times. Enter one time for each note");
        showAssertError("piano/PianoSong", "PianoSong", 86);
    }
    for (std::size_t i = 0; i < std::min(keys.size(), delays.size()); ++i)
        notes.push_back({keys[i], delays[i]});
}

} // namespace pagemoor
