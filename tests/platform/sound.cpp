/*
 * Plays, stops and releases sounds through the channels of `PMAudioManager` and compares the calls
 * that reach the Java side. Starting a sound that is not loaded yet takes three calls: preload,
 * volume and play. The channels are not independent: they share the ids, the sounds stopped for
 * the rest of a page and the errors already reported. Releasing the narration stands for a page
 * change in several tests, and it affects what the other channels may play.
 */
#include "DTO/util/BookFolder.h"
#include "DTO/util/PMEventController.h"
#include "JavaTest.h"
#include "platform/android/PMAudioManager.h"
#include "tests/utility/CapturedLog.h"

using namespace pagemoor;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class Sound : public JavaTest {
protected:
    // Members are initialised before this body runs, so it drops the calls that replacing the
    // manager below may have caused.
    Sound() { java.takeJavaCalls(); }
    // The comma operator runs `cleanup` first, so `sharedInstance` returns a new manager without
    // the sounds and volumes of the previous test.
    PMAudioManager& audio = (PMAudioManager::cleanup(), PMAudioManager::sharedInstance());
};

TEST_F(Sound, IsLoadedAndPlayedByEachChannel) {
    audio.music.play("tune.ogg", true);
    EXPECT_THAT(java.takeJavaCalls(), ElementsAre(R"(PMHelper.preloadBackgroundMusic("tune.ogg"))",
                                                  "PMHelper.setBackgroundMusicVolume(0.6)",
                                                  R"(PMHelper.playBackgroundMusic("tune.ogg", true))"));
    // Accented letters reach Java as a plain letter and a sign: "ç" becomes "c#" and "ã" becomes
    // "a@".
    audio.narration.play("Maçã.mp3", false);
    EXPECT_THAT(java.takeJavaCalls(),
                ElementsAre(R"(PMHelper.preloadNarration("Mac#a@.mp3"))", "PMHelper.setNarrationVolume(0.6)",
                            R"(PMHelper.playNarration("Mac#a@.mp3", false))"));
    // The volume sent before playing is 0.6 times the one passed to `playEffect`: 0.5 gives 0.3. A
    // volume given to `play` is scaled once more: 1 becomes 0.6, and 0.6 gives 0.36. The third
    // play returns to 0.3, and the sound is preloaded just once.
    audio.effects.setVolume(0.5f);
    audio.effects.play("drop.wav", false);
    audio.effects.play("drop.wav", 1, false); // plays the sound once with another volume
    audio.effects.play("drop.wav", false);
    EXPECT_THAT(
        java.takeJavaCalls(),
        ElementsAre(R"(PMHelper.preloadEffect("drop.wav"))",                                            //
                    "PMHelper.setEffectsVolume(0.3)", R"(PMHelper.playEffect("drop.wav", false, 0.5))", //
                    "PMHelper.setEffectsVolume(0.36)", R"(PMHelper.playEffect("drop.wav", false, 0.6))",
                    "PMHelper.setEffectsVolume(0.3)", R"(PMHelper.playEffect("drop.wav", false, 0.5))"));
}

// Loading and playing music that already loops must cause no call, or the tune would start again
// on the next page.
TEST_F(Sound, OfMusicContinuesAcrossPages) {
    audio.music.play("tune.ogg", true);
    audio.narration.releaseAll();
    java.takeJavaCalls();
    audio.music.load("tune.ogg");
    audio.music.play("tune.ogg", true);
    EXPECT_THAT(java.takeJavaCalls(), IsEmpty());
    // A file with the same name in another title is another sound.
    setBookFolder((data / "package/other/").string());
    // The name now stands for a file in the other folder, so the loop of the first tune does not
    // count for it.
    EXPECT_FALSE(audio.music.isLooping("tune.ogg"));
    audio.music.play("tune.ogg", true);
    // The book folder is not part of the manager, so a new manager would not reset it for the next
    // test.
    setBookFolder("");
    EXPECT_EQ(java.takeJavaCalls().back(), R"(PMHelper.playBackgroundMusic("tune.ogg", true))");
    audio.music.stop();
    audio.music.play("other.ogg", true); // `stop` does not prevent other music from playing
    // One call stops the old music and three start the new one.
    EXPECT_THAT(java.takeJavaCalls(), SizeIs(4));
}

// With `true`, `stop` also blocks later plays, in other channels too, until the narration is
// released.
TEST_F(Sound, StaysStoppedForTheRestOfThePage) {
    audio.effects.load("drop.wav");
    audio.effects.stop("drop.wav", true);
    EXPECT_EQ(java.takeJavaCalls().back(), R"(PMHelper.stopEffectByFilePath("drop.wav"))");
    audio.effects.stop("Água.wav", true); // a sound that was never loaded can also be stopped
    audio.effects.play("drop.wav", false);
    audio.spokenWords.play("Água.wav", false);
    EXPECT_THAT(java.takeJavaCalls(), IsEmpty());
    // The page change lifts the block, so the next play makes its three calls again.
    audio.narration.releaseAll();
    audio.spokenWords.play("Água.wav", false);
    EXPECT_THAT(java.takeJavaCalls(), SizeIs(3));
}

TEST_F(Sound, LoopsUntilItsLastPlayerIsRemoved) {
    // Only the addresses of these variables matter. They tell the players apart, and the equal
    // values play no role.
    const int drill = 0, saw = 0;
    auto begin = [&](const int* player) { audio.effects.play("hum.wav", 1, true, player); };
    begin(&drill);
    java.takeJavaCalls();
    // The sound already loops, so a second player is only noted. The play without a loop in the
    // next line must not restart it either.
    begin(&saw);
    audio.effects.play("hum.wav", false);
    // The result tells whether the pointer was a player of the sound, not whether the sound has
    // ended: `saw` still keeps it going.
    EXPECT_TRUE(audio.effects.releaseLoopedSound("hum.wav", &drill));
    EXPECT_THAT(java.takeJavaCalls(), testing::Not(testing::Contains(testing::HasSubstr("Effect"))));
    EXPECT_TRUE(audio.effects.releaseLoopedSound("hum.wav", &saw));
    EXPECT_EQ(java.takeJavaCalls().back(), R"(PMHelper.stopEffectByFilePath("hum.wav"))");

    // After `stop`, `drill` is no longer a player of the sound. It can therefore not end the sound that `saw`
    // has started.
    begin(&drill);
    // With `false`, the sound ends but may be started again on the same page.
    audio.effects.stop("hum.wav", false);
    begin(&saw);
    EXPECT_FALSE(audio.effects.releaseLoopedSound("hum.wav", &drill));
    // A sound that was also started without a player continues when its last player is removed.
    begin(nullptr);
    EXPECT_TRUE(audio.effects.releaseLoopedSound("hum.wav", &saw));
    EXPECT_TRUE(audio.effects.isLooping("hum.wav"));
    // Ends the loop whoever started it, which also clears the start without a player.
    audio.effects.release("hum.wav");
    java.takeJavaCalls();
    for (int i = 0; i < 2; ++i) audio.effects.play("hum.wav", false);
    // The first play makes three calls. The second needs no preload and makes two.
    EXPECT_THAT(java.takeJavaCalls(), SizeIs(5));
}

// A full path and a plain name lead to the same file, so the two loads of voice.opus give one
// line, though they use different channels. The same holds for the missing none.wav.
TEST_F(Sound, ErrorsAreReportedOnce) {
    write("package/voice.opus", "");
    CapturedLog log;
    audio.effects.load((data / "package/voice.opus").string());
    audio.narration.load("voice.opus");
    audio.narration.load("none.wav");
    audio.effects.load("none.wav");
    EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr("voice.opus. Save the sound as"),
                                       testing::HasSubstr("The sound was not found: none.wav")));
}

// The stored name has "u" and a separate accent, while the book uses the single character "ü". The
// bytes differ, so the search must treat both forms as equal and pass on the form found on disk.
TEST_F(Sound, UsesTheStoredFileName) {
    write("package/u\u0308ber.wav", ""); // some systems store accents as separate characters
    audio.spokenWords.play("über.wav", false);
    EXPECT_THAT(java.takeJavaCalls().back(), testing::HasSubstr("u\u0308ber.wav"));
}

TEST_F(Sound, StaysPausedWhenTheAppReturnsFromTheBackground) {
    audio.narration.play("tale.mp3", false);
    // The narration is paused by itself before the whole app is. `audio.resume` must leave it
    // paused, and only its own `resume` continues it.
    audio.narration.pause();
    audio.pause();
    java.takeJavaCalls();
    audio.resume();
    EXPECT_THAT(java.takeJavaCalls(),
                ElementsAre("PMHelper.resumeBackgroundMusic()", "PMHelper.resumeAllEffects()",
                            "PMHelper.resumeAllEffects()"));
    audio.narration.resume();
    EXPECT_THAT(java.takeJavaCalls(), ElementsAre("PMHelper.resumeNarration()"));
}

TEST_F(Sound, IsReleasedByNameByIdAndCompletely) {
    int first = audio.effects.load("a.wav");
    EXPECT_EQ(audio.narration.load("é.wav"), first + 1); // all channels share the counter for ids
    // Loading a loaded sound again returns its old id, and an empty name gives -1 without using up
    // an id.
    EXPECT_EQ(audio.effects.load("a.wav"), first);
    EXPECT_EQ(audio.effects.load(""), -1);
    const std::string more[] = {"b.wav", "c.wav"};
    audio.effects.load(more);
    java.takeJavaCalls();
    audio.effects.release("a.wav");
    audio.effects.releaseBySoundID(audio.effects.findSoundId("c.wav"));
    // The sound is already released, so this makes no call.
    audio.effects.release("a.wav");
    audio.narration.releaseAll();
    // Unlike `release`, `unload` makes its call even though this channel never loaded the sound.
    // That is why "e*.wav" appears twice below.
    audio.effects.unload("é.wav");
    EXPECT_THAT(java.takeJavaCalls(),
                ElementsAre(R"(PMHelper.unloadEffect("a.wav"))", R"(PMHelper.unloadEffect("c.wav"))",
                            R"(PMHelper.unloadEffect("e*.wav"))", R"(PMHelper.unloadEffect("e*.wav"))"));
    EXPECT_EQ(audio.effects.findSoundId("a.wav"), -1);
}

TEST_F(Sound, OfAPageChangeContinuesIfItIsShort) {
    // The length of a sound decides the result, so real sound files are needed here.
    for (const char* name : {"tone.ogg", "changing.mp3"}) // 0.5 and 4.5 seconds
        std::filesystem::copy_file(std::filesystem::path(TEST_DATA "/../../desktop/data").lexically_normal() /
                                       name,
                                   data / "package" / name);
    // The same short file continues when played once but not as a loop, and a file of 4.5 seconds
    // is too long even without a loop.
    const struct {
        const char* name;
        bool loop, continues;
    } sounds[] = {{"tone.ogg", false, true}, {"tone.ogg", true, false}, {"changing.mp3", false, false}};
    for (const auto& [name, loop, continues] : sounds) {
        audio.effects.load("other.wav");
        audio.effects.play(name, loop);
        // The argument names the sound of the page change, the only one that may continue. An
        // empty name, as used below, spares none.
        audio.effects.releaseSoundsOfOldPage(name);
        EXPECT_EQ(audio.effects.findSoundId("other.wav"), -1);
        EXPECT_EQ(audio.effects.findSoundId(name) != -1, continues) << name;
        audio.effects.releaseSoundsOfOldPage("");
        EXPECT_EQ(audio.effects.findSoundId(name), -1);
    }
}

TEST_F(Sound, HasAVolumeForEachChannel) {
    audio.music.setVolume(0.5f); // the volume is only sent to the Java side while music plays
    EXPECT_THAT(java.takeJavaCalls(), IsEmpty());
    audio.music.play("tune.ogg", true);
    audio.music.setVolume(1);
    // Returns the volume as it was set, without the factor 0.6 used for Java.
    EXPECT_FLOAT_EQ(audio.music.getVolume(), 1);
    audio.effects.setVolume(0.25f);
    audio.effects.play("drop.wav", false);
    EXPECT_FLOAT_EQ(audio.effects.getVolume(), 0.25f);
    CapturedLog log;
    // This channel has no volume of its own to return, so the result is -1 and an error is logged.
    EXPECT_EQ(audio.spokenWords.getVolume(), -1);
    EXPECT_THAT(log.lines, ElementsAre("Error getting channel volume."));
}

TEST_F(Sound, ReportsWhetherTheDeviceIsMuted) {
    struct : PMEventListener {
        std::vector<bool> answers;
        void onDeviceIsMuteResponse(bool muted) override { answers.push_back(muted); }
    } listener;
    // The answer arrives through the listener, so the listener must exist before the question is
    // asked. Without a setting the device is not muted.
    audio.isSystemMute();
    write("settings.json", R"({"muted": true})");
    reopen();
    audio.isSystemMute();
    EXPECT_THAT(listener.answers, ElementsAre(false, true));
}

} // namespace
