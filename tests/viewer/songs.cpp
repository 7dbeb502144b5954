#include "Viewer/game/tune/Song.h"

#include <gtest/gtest.h>

#include <set>

using namespace pagemoor;
using kiv::util::make;
using kiv::util::Ptr;

namespace {

constexpr int keys = 4, length = 40;

Ptr<DTOGeniusSong> tuneOf(int notes, bool repeating) {
    auto description = make<DTOGeniusSong>();
    description->setNumberOfSequences(notes);
    description->setAllowRepeatingNotes(repeating);
    return description;
}

TEST(Songs, ATuneNeverRepeatsTheNoteBefore) {
    GeniusSong song(tuneOf(length, true), keys);
    const auto& notes = song.getSteps();
    ASSERT_EQ(notes.size(), length);
    for (int i = 1; i < length; ++i) EXPECT_NE(notes[i].note, notes[i - 1].note);
}

TEST(Songs, ADealtTuneUsesEveryKeyBeforeItBeginsAgain) {
    GeniusSong song(tuneOf(length, false), keys);
    for (int round = 0; round < length; round += keys) {
        std::set<int> used;
        for (int i = 0; i < keys; ++i) used.insert(song.getSteps()[round + i].note);
        EXPECT_EQ(used.size(), keys);
    }
}

TEST(Songs, GrowByANoteAndFallBackToOne) {
    GeniusSong song(tuneOf(2, true), keys);
    EXPECT_GE(song.getNextNote().note, 0);
    EXPECT_TRUE(song.isAtLastNote());
    EXPECT_LT(song.getNextNote().note, 0);
    EXPECT_TRUE(song.grow());
    EXPECT_FALSE(song.grow());
    song.shrink();
    EXPECT_TRUE(song.grow());
    // A melody needs a description and at least two keys.
    EXPECT_LT(GeniusSong(tuneOf(2, true), 1).getFirstNoteIndex(), 0);
    EXPECT_LT(GeniusSong(nullptr, keys).getFirstNoteIndex(), 0);
}

TEST(Songs, OfChanceWaitBeforeTheirFirstNote) {
    auto description = make<DTOPianoSong>();
    description->setGenerateAleatorySongs(true);
    description->setNumberOfSequences(3);
    // There is no melody, because the number of keys is unknown.
    EXPECT_TRUE(PianoSong(description).getSteps().empty());
    description->setMaximumIndex(keys);
    PianoSong song(description);
    ASSERT_EQ(song.getSteps().size(), 3);
    EXPECT_EQ(song.getNextNote().delay, 4);
    EXPECT_EQ(song.getNextNote().delay, 0);
    EXPECT_LT(song.getCurrentNoteIndex(), keys);
}

} // namespace
