#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <future>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <thread>
#include <vector>

struct Mix_Chunk;
typedef struct _Mix_Music Mix_Music;

namespace desktop {

/// Plays WAV, MP3 and OGG files, many at once. Without a sound device all goes on in silence. What plays has
/// a number above 0, which is never used again; numbers of others change nothing. Gains go from 0 to 1.
class Mixer {
public:
    Mixer();
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    /// Keeps a file, decoded beside the frames.
    void load(const std::string& file);
    void unload(const std::string& file);

    /// Long ones are better streamed; only one is at a time. Answers 0 for a file that cannot be played.
    int play(const std::string& file, bool loop, float gain, bool streamed);
    void stop(int id);
    void pause(int id);
    void resume(int id);
    void rewind(int id);
    void setGain(int id, float gain);
    /// Paused ones count too.
    bool isPlaying(int id) const;

    /// -1 when it is unknown.
    float getSeconds(const std::string& file) const;
    /// Adds to all that is heard: gets the next stereo samples, which come `Reel::samplesPerSecond` a second,
    /// on a thread of its own. Null for nothing; the last one is then not in use any more.
    void setSource(std::function<void(std::span<std::int16_t>)> source);
    /// Ends and forgets all.
    void clear();

private:
    using Sound = std::shared_ptr<Mix_Chunk>;
    struct Voice {
        int id = 0;
        Sound sound;
    };

    struct Decoded {
        Sound sound; ///< null when it cannot be played
        std::string fault;
    };

    /// Decoded by whoever asks first: a thread that has nothing else to do, or one that plays it.
    using Later = std::shared_future<Decoded>;

    static Decoded decode(const std::string& file);
    void work(std::stop_token ending);
    Sound find(const std::string& file) const;
    /// The channel on which it plays, or -1.
    int findChannel(int id) const;
    bool isStream(int id) const { return id != 0 && id == streamId; }

    bool open = false;
    int lastId = 0;
    std::map<std::string, Later> sounds;
    std::vector<Voice> voices; ///< by channel
    std::function<void(std::span<std::int16_t>)> source;
    Mix_Music* stream = nullptr;
    int streamId = 0;

    std::mutex mutex;
    std::condition_variable_any news;
    std::deque<Later> loading; ///< behind the mutex
    std::vector<std::jthread> workers;
};

} // namespace desktop
