#pragma once

#include <map>
#include <set>
#include <span>
#include <string>
#include <string_view>

namespace pagemoor {

/// What every device plays.
inline constexpr std::string_view soundEndings[] = {".wav", ".mp3", ".ogg", ".m4a"};

/// One kind of sound of a book. It knows the sounds that it loaded, its volume and what it plays; the playing
/// itself is the Java side's. Sounds are known by the names that they have there, and empty names are
/// ignored.
class PMAudioChannel {
public:
    enum Kind { Music, Narration, Words, Effects };

    explicit PMAudioChannel(Kind kind) : kind(kind) {}
    PMAudioChannel(const PMAudioChannel&) = delete;
    PMAudioChannel& operator=(const PMAudioChannel&) = delete;

    /// Answers the sound's id, the same one when asked again; -1 for an empty name.
    int load(const std::string& name);
    void load(std::span<const std::string> names);
    /// -1 when it is not loaded.
    int findSoundId(const std::string& name) const;

    /// Loads the sound if need be. Does nothing for one that was stopped for the rest of the page, nor for
    /// one that goes round already: that is how music goes on across pages.
    void play(const std::string& name, bool loop);
    /// GIVEN: softer than a channel of that volume. Books are tuned to it.
    /// What is looped for a `player` ends when the last one lets go; for nobody, it goes on.
    void play(const std::string& name, float atVolume, bool loop, const void* player = nullptr);
    /// It plays again and again, and is that of the open title, whose names others may have too.
    bool isLooping(const std::string& name) const;
    void stop();
    /// Remembered, the sound stays silent on every channel until some channel releases all.
    void stop(const std::string& name, bool remember);
    /// Answers whether it went round for this player.
    bool letGo(const std::string& name, const void* player);
    void pause();
    void resume();
    /// While the app is in the background. What was paused before stays so afterwards.
    void suspend();
    void wake();

    void release(const std::string& name);
    void releaseBySoundID(int id);
    void releaseAll();
    /// Lets the Java side forget a file, whatever this channel knows of it.
    void unload(const std::string& name);

    /// 0 to 1. Music follows at once, the others when they play next.
    void setVolume(float volume);
    /// The same for one sound. What plays before it stays as loud as it is.
    void setVolumeOf(const std::string& name, float volume);
    /// As the Java side has it now. Only music and effects know theirs; the others answer -1.
    float getVolume() const;
    /// -1 when it is unknown.
    float getAudioFileDurationInSeconds(const std::string& path) const;

    /// Full volume would drown the rest of the device: what is sent is less than what is set.
    static float decreaseVolume(float volume) { return volume * 0.6f; }
    static float increaseVolume(float volume) { return volume / 0.6f; }

    /// Nothing to do on this platform.
    void preloadAudioDuration(const std::string& /*name*/) {}
    void releaseSoundSorce() {}

private:
    static int getNextSoundId();

    const Kind kind;
    float volume = 1;
    std::string current; ///< the path of what played last; empty once the channel was stopped
    std::map<std::string, std::set<const void*>> looping; ///< paths, and for whom
    bool paused = false;
    std::map<std::string, int> sounds;
};

} // namespace pagemoor
