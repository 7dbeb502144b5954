#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <map>
#include <memory>
#include <span>
#include <string>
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

    /// Decodes a file on a thread of its own, and keeps it.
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

    static Decoded decode(const std::string& file);
    Sound find(const std::string& file) const;
    /// The channel on which it plays, or -1.
    int findChannel(int id) const;
    bool isStream(int id) const { return id != 0 && id == streamId; }

    bool open = false;
    int lastId = 0;
    std::map<std::string, std::shared_future<Decoded>> sounds;
    std::vector<Voice> voices; ///< by channel
    std::function<void(std::span<std::int16_t>)> source;
    Mix_Music* stream = nullptr;
    int streamId = 0;
};

} // namespace desktop
