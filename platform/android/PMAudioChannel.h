#pragma once

#include <map>
#include <set>
#include <span>
#include <string>
#include <string_view>

namespace pagemoor {

/// The types of sound files that every device can play.
inline constexpr std::string_view soundFileTypes[] = {".wav", ".mp3", ".ogg", ".m4a"};

/// Plays one kind of sound of a book, for example the music. A channel stores which sounds are loaded and
/// playing, and the volume. The sounds are played by the Java side. Calls with an empty file name have no
/// effect.
class PMAudioChannel {
public:
    enum Kind { Music, Narration, Words, Effects };

    explicit PMAudioChannel(Kind kind) : kind(kind) {}
    PMAudioChannel(const PMAudioChannel&) = delete;
    PMAudioChannel& operator=(const PMAudioChannel&) = delete;

    /// Loads a sound and returns its id. If the sound is already loaded, returns the same id again. Returns
    /// -1 if the name is empty or leads outside the book's folder.
    int load(const std::string& name);
    void load(std::span<const std::string> names);
    /// Returns -1 if the sound is not loaded.
    int findSoundId(const std::string& name) const;

    /// Plays a sound, and loads it if necessary. A looped sound that is already playing continues without a
    /// restart, so that music is not interrupted when the page changes. Sounds that were stopped for the rest
    /// of the page are not played.
    void play(const std::string& name, bool loop);
    /// Plays a sound with its own volume.
    ///
    /// Compatibility: this function reduces the volume twice, so the sound is softer than if the same volume
    /// is set with `setVolume`. Book authors have adjusted their volumes to this effect.
    ///
    /// If the sound is looped, `owner` is the object that needs it. Several objects can need the same sound.
    /// The sound ends when `releaseLoopedSound` was called for all of them.
    void play(const std::string& name, float soundVolume, bool loop, const void* owner = nullptr);
    /// Returns whether the sound is looped at the moment. A sound of another title does not count, even if
    /// its file has the same name.
    bool isLooping(const std::string& name) const;
    void stop();
    /// Stops a sound. If `forRestOfPage` is true, no channel plays the sound again until the sounds of the
    /// page are released. Has no effect on the channel for music.
    void stop(const std::string& name, bool forRestOfPage);
    /// Must be called when `owner` no longer needs a looped sound. Returns false if it was not an owner of
    /// this sound.
    bool releaseLoopedSound(const std::string& name, const void* owner);
    /// The channels for words and effects are paused and resumed together.
    void pause();
    void resume();
    /// The next two functions are called when the app enters and leaves the background. If the channel was
    /// paused with `pause`, `resumeFromAppBackground` does not resume it.
    void pauseForAppBackground();
    void resumeFromAppBackground();

    void release(const std::string& name);
    void releaseBySoundID(int id);
    void releaseAll();
    /// Releases the sounds of the old page. `pageChangeSound` is the sound that was played together with the
    /// page change. It is released with the sounds of the next page, unless it is looped or long. A long
    /// sound may be speech, which must not continue during the narration of the new page.
    void releaseSoundsOfOldPage(const std::string& pageChangeSound);
    /// Unloads a file on the Java side, even if this channel has not loaded it.
    void unload(const std::string& name);

    /// Sets the volume from 0 to 1. If music is playing, its volume changes immediately. Other sounds use the
    /// new volume when they are played the next time.
    void setVolume(float newVolume);
    /// Sets the volume for the sound `name`, which is played next. If this sound is already playing as looped
    /// music, its volume changes immediately. The volume of other music that is playing does not change.
    void setVolumeForSound(const std::string& name, float newVolume);
    /// Returns the volume that the Java side currently uses. Only the channels for music and effects support
    /// this. All other channels return -1.
    float getVolume() const;
    /// Returns -1 if the duration is unknown.
    float getAudioFileDurationInSeconds(const std::string& path) const;

    /// The Java side receives a reduced volume, because the full volume would be louder than other apps.
    static float decreaseVolume(float volume) { return volume * 0.6f; }
    static float increaseVolume(float volume) { return volume / 0.6f; }

    /// The next two functions have no effect on this platform.
    void preloadAudioDuration(const std::string& /*name*/) {}
    void releaseSoundSorce() {}

private:
    static int getNextSoundId();

    const Kind kind;
    float volume = 1;
    /// The path of the sound that was played last. It is empty if the channel was stopped.
    std::string currentSoundPath;
    /// The owners of each looped sound. The keys are the paths of the sounds.
    std::map<std::string, std::set<const void*>> loopOwnersBySound;
    bool paused = false;
    std::map<std::string, int> soundIds;
};

} // namespace pagemoor
