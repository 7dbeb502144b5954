#pragma once

#include "desktop/GradualGain.h"

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <thread>
#include <vector>

namespace desktop {

class MediaStream;

/// Plays many sounds at the same time. It supports WAV, MP3, OGG, M4A and other formats. If the computer has
/// no sound device, sounds are played silently.
///
/// Every playing sound has an id greater than 0, which is never used again. Calls with other ids are ignored.
/// Gains are volumes from 0 to 1.
class Mixer {
public:
    /// Returns the mixer for the speakers.
    static Mixer& shared();

    enum Device { Speakers, None };
    /// If `deviceKind` is `None`, the mixer does not play the sound. The caller can get the sound from `mix`.
    explicit Mixer(Device deviceKind = Speakers);
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    /// Decodes a sound file on another thread and keeps the sound in memory. Long sounds are not kept. They
    /// are decoded while they are played.
    void load(const std::string& file);
    void unload(const std::string& file);

    /// Starts a sound and returns its id. If the file cannot be played, this function logs the reason and
    /// returns 0. The result is also 0 if too many sounds are playing.
    int play(const std::string& file, bool loop, float gain);
    /// The next two functions fade the sound out within a few milliseconds, because a sound that ends
    /// suddenly causes an audible click.
    void stop(int id);
    void pause(int id);
    void resume(int id);
    void rewind(int id);
    /// Changes the gain within 0.1 seconds.
    void setGain(int id, float gain);
    /// Returns whether a sound has not ended yet. This includes paused sounds.
    bool isPlaying(int id) const;

    /// Returns the duration of a sound file, or -1 if it is unknown.
    float getDuration(const std::string& file) const;
    /// A function that adds more sound to the output, for example the sound of a video. It is called on the
    /// audio thread. After `setAdditionalSource(nullptr)`, the old function is no longer called.
    using Source = std::function<void(std::span<float> stereo)>;
    void setAdditionalSource(Source source);
    /// Stops all sounds and unloads all files.
    void clear();

    /// Writes the next stereo samples of all sounds to `stereo`. Values are between -1 and 1, and the sample
    /// rate is `Decoder::samplesPerSecond`.
    void mix(std::span<float> stereo);

private:
    using Samples = std::shared_ptr<const std::vector<std::int16_t>>;
    struct Voice {
        int id = 0;
        bool loop = false;
        GradualGain gain{1};
        Samples samples;                     ///< null if the sound is decoded while it is played
        std::shared_ptr<MediaStream> stream; ///< decodes the sound while it is played, otherwise null
        std::int64_t nextSample = 0;
        bool paused = false, stopped = false, hasEnded = false;

        void mixInto(std::span<float> stereo);
        /// Writes the next samples with the full volume.
        void readInto(std::span<float> stereo);
    };

    void mixAdditionalSource(std::span<float> stereo);
    static Samples decode(const std::string& file);
    void decodeFiles(std::stop_token ending);
    /// Calls `change` for the sound with this id. Does nothing if there is no such sound.
    template <class Change>
    void changeVoice(int id, Change change);

    std::uint32_t device = 0;
    int lastId = 0;

    mutable std::mutex mutex; ///< protects all members below

    /// The decoded samples of each file. The value is null if a sound is not decoded, for example because
    /// it is too long.
    std::map<std::string, Samples> decodedSounds;
    std::vector<Voice> voices;
    Source additionalSource;
    float lastAdditionalSamples[2] = {}; ///< the last samples of the additional source, left and right
    std::deque<std::string> filesToDecode;
    std::condition_variable_any fileAdded;
    std::vector<std::jthread> workers; ///< must be the last member, because the threads use all others
};

} // namespace desktop
