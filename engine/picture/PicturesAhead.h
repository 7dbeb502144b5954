#pragma once

#include "engine/picture/PictureFile.h"
#include "engine/picture/SideContext.h"
#include "engine/picture/Texture.h"

#include <condition_variable>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>

namespace engine {

/// Makes textures before anybody asks for them, so that a page turns without a stop. A thread of its own
/// decodes them and brings them to the card; where it cannot, the drawing thread brings one a frame. They
/// wait within a fixed amount of memory.
class PicturesAhead {
public:
    static constexpr std::size_t mostBytes = 40u << 20;

    static PicturesAhead& shared();
    ~PicturesAhead();

    /// Paths that may be asked for soon, the likeliest first, instead of those named before. Where there is
    /// no room for all, the first ones have it. Files that are not there, or cannot be read, are left to
    /// whoever asks for them.
    void want(std::vector<std::string> paths);
    /// Brings the next decoded picture to the card. False when none is left, nor is one still to be decoded.
    bool upload();
    /// The texture, if it waits here and its file is still the same; it is gone from here then. One that is
    /// being decoded right now is waited for. Else null.
    Ptr<Texture> take(const std::string& path);
    /// Gives the memory back; nothing is wanted any more.
    void clear() { want({}); }
    /// The drawing thread has a new context, or none. What was brought to the old one went with it, and is
    /// decoded again.
    void contextChanged();

    std::size_t getBytes() const;

private:
    struct Waiting {
        PictureFile picture; ///< colours multiplied by alpha
        std::size_t bytes = 0;
        std::filesystem::file_time_type changed;

        static Waiting read(const std::string& path);
        void remove() const;
    };
    void work();
    /// The least likely ones go until the others fit.
    void makeRoom();

    mutable std::mutex mutex;
    std::condition_variable news;
    std::vector<std::string> wanted;
    std::size_t next = 0; ///< of the wanted ones
    std::string atWork;   ///< the path that is being decoded
    std::map<std::string, Waiting> waiting;
    std::size_t bytes = 0;
    std::vector<unsigned> removed;   ///< what had to go is taken off the card by the drawing thread
    SideContext::Home home;          ///< where the drawing thread draws
    unsigned homes = 1, entered = 0; ///< how many there have been, and which of them the worker shares
    bool ending = false;
    std::thread worker; ///< from the first wish on
};

} // namespace engine
