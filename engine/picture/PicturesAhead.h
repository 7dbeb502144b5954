#pragma once

#include "engine/picture/PictureFile.h"
#include "engine/picture/Texture.h"

#include <condition_variable>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>

namespace engine {

/// Makes textures before anybody asks for them, so that a page turns without a stop: a thread of its own
/// decodes them, and the drawing thread brings one a frame to the card. They wait within a fixed amount of
/// memory.
class PicturesAhead {
public:
    static constexpr std::size_t mostBytes = 96u << 20;

    static PicturesAhead& shared();
    ~PicturesAhead();

    /// Paths that may be asked for soon, the likeliest first, instead of those named before. Files that are
    /// not there, or cannot be read, are left to whoever asks for them.
    void want(std::vector<std::string> paths);
    /// Brings the next decoded picture to the card. False when none is left, nor is one still to be decoded.
    bool upload();
    /// The texture, if it waits here and its file is still the same; it is gone from here then. One that is
    /// being decoded right now is waited for. Else null.
    Ptr<Texture> take(const std::string& path);
    /// Gives the memory back; nothing is wanted any more.
    void clear() { want({}); }

    std::size_t getBytes() const;

private:
    struct Waiting {
        PictureFile picture;  ///< colours multiplied by alpha
        Ptr<Texture> texture; ///< instead of the pixels, once it is there
        std::size_t bytes = 0;
        std::filesystem::file_time_type changed;
    };
    void work();
    void dropUnwanted();
    static void upload(const std::string& path, Waiting& waiting);

    mutable std::mutex mutex;
    std::condition_variable news;
    std::vector<std::string> wanted;
    std::size_t next = 0; ///< of the wanted ones
    std::string atWork;   ///< the path that is being decoded
    std::map<std::string, Waiting> waiting;
    std::size_t bytes = 0;
    bool ending = false;
    std::thread worker; ///< from the first wish on
};

} // namespace engine
