#pragma once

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

class Reel;

/// Plays sounds, many at once, from WAV, MP3, OGG, M4A and whatever else the films are read with. Without a
/// sound device all goes on in silence. What plays has a number above 0, which is never used again; numbers
/// of others change nothing. Gains go from 0 to 1.
class Mixer {
public:
    /// The one that is heard.
    static Mixer& shared();

    enum Device { Speakers, None };
    /// Without a device whoever wants to hear it calls `mix`.
    explicit Mixer(Device device = Speakers);
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    /// Keeps a file, decoded beside the frames. Long ones are decoded as they are played.
    void load(const std::string& file);
    void unload(const std::string& file);

    /// Answers 0 for a file that cannot be played, and tells why.
    int play(const std::string& file, bool loop, float gain);
    void stop(int id);
    void pause(int id);
    void resume(int id);
    void rewind(int id);
    void setGain(int id, float gain);
    /// Paused ones count too.
    bool isPlaying(int id) const;

    /// -1 when it is unknown.
    float getSeconds(const std::string& file) const;
    /// Adds to all that is heard, on the thread that plays sound. Null for nothing; the last one is then not
    /// in use any more.
    using Source = std::function<void(std::span<float> stereo)>;
    void setSource(Source source);
    /// Ends and forgets all.
    void clear();

    /// What is heard next: stereo samples, `Decoder::samplesPerSecond` a second, between -1 and 1.
    void mix(std::span<float> stereo);

private:
    using Samples = std::shared_ptr<const std::vector<std::int16_t>>;
    struct Voice {
        int id = 0;
        bool loop = false;
        float gain = 1;
        Samples samples;            ///< null for one that is decoded as it is played
        std::shared_ptr<Reel> reel; ///< that one's
        std::int64_t next = 0;      ///< the sample that is heard next
        bool paused = false, over = false;

        void sound(std::span<float> stereo);
    };

    static Samples decode(const std::string& file);
    void work(std::stop_token ending);
    /// Does it to the voice of that number, if it plays.
    template <class Change>
    void change(int id, Change change);

    std::uint32_t device = 0;
    int lastId = 0;

    mutable std::mutex mutex;              ///< for all that follows
    std::map<std::string, Samples> sounds; ///< null for those that are not decoded
    std::vector<Voice> voices;
    Source source;
    std::deque<std::string> loading;
    std::condition_variable_any news;
    std::vector<std::jthread> workers; ///< the last member: they use all others
};

} // namespace desktop
