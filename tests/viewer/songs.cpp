#include "Viewer/game/tune/Song.h"

#include <gtest/gtest.h>

#include <set>

using namespace pagemoor;
using kiv::util::make;
using kiv::util::Ptr;

namespace {

constexpr int keys = 4, length = 40;

Ptr<DTOGeniusSong> createRandomSong(int notes, bool repeating) {
    auto record = make<DTOGeniusSong>();
    record->setNumberOfSequences(notes);
    record->setAllowRepeatingNotes(repeating);
    return record;
}

TEST(Songs, NeverRepeatANoteImmediately) {
    GeniusSong song(createRandomSong(length, true), keys);
    const auto& notes = song.getAllNotes();
    ASSERT_EQ(notes.size(), length);
    for (int i = 1; i < length; ++i) EXPECT_NE(notes[i].noteIndex, notes[i - 1].noteIndex);
}

TEST(Songs, UseEachKeyOnceBeforeAnyRepetition) {
    GeniusSong song(createRandomSong(length, false), keys);
    for (int round = 0; round < length; round += keys) {
        std::set<int> used;
        for (int i = 0; i < keys; ++i) used.insert(song.getAllNotes()[round + i].noteIndex);
        EXPECT_EQ(used.size(), keys);
    }
}

TEST(Songs, GrowByOneNoteAndShrinkToOne) {
    GeniusSong song(createRandomSong(2, true), keys);
    EXPECT_GE(song.getNextNote().noteIndex, 0);
    EXPECT_TRUE(song.isAtLastNote());
    EXPECT_LT(song.getNextNote().noteIndex, 0);
    EXPECT_TRUE(song.addOneNote());
    EXPECT_FALSE(song.addOneNote());
    song.shortenToOneNote();
    EXPECT_TRUE(song.addOneNote());
    // A melody needs a description and at least two keys.
    EXPECT_LT(GeniusSong(createRandomSong(2, true), 1).getFirstNoteIndex(), 0);
    EXPECT_LT(GeniusSong(nullptr, keys).getFirstNoteIndex(), 0);
}

TEST(Songs, BeginWithADelayIfTheyAreRandom) {
    auto record = make<DTOPianoSong>();
    record->setGenerateAleatorySongs(true);
    record->setNumberOfSequences(3);
    // There is no melody, because the number of keys is unknown.
    EXPECT_TRUE(PianoSong(record).getAllNotes().empty());
    record->setMaximumIndex(keys);
    PianoSong song(record);
    ASSERT_EQ(song.getAllNotes().size(), 3);
    EXPECT_EQ(song.getNextNote().delayBeforeNote, 4);
    EXPECT_EQ(song.getNextNote().delayBeforeNote, 0);
    EXPECT_LT(song.getCurrentNoteIndex(), keys);
}

} // namespace
