#pragma once

#include "desktop/Reel.h"
#include "engine/scene/Node.h"

#include <span>

namespace desktop {

/// A film on the screen. Whoever plays it keeps its time and tells it each frame; picture and sound follow.
class Film : public engine::Node {
public:
    /// One that is waited for shows exactly the picture of its time, and makes no sound. The name is that by
    /// which the book knows the file, for the log.
    Film(const std::string& name, const std::string& file, Reel::Patience patience);
    ~Film() override;

    /// 0 when it cannot be played, nothing while it is being opened.
    std::optional<double> getSeconds();

    void follow(double seconds, bool playing);
    /// In design points; the whole screen for an empty one. The picture fills the place, or keeps its shape.
    void setPlace(const engine::Rect& place, bool keepsShape);
    void setGain(float gain);
    /// Adds the sound of the present moment. For the thread that plays sound.
    void mix(std::span<float> stereo);

    void draw(engine::Renderer& renderer, const engine::Affine& toScreen) override;

private:
    class Picture;

    std::string name; ///< empty once a problem was told
    const Reel::Patience patience;
    Reel pictures;
    std::unique_ptr<Reel> sound;
    engine::Ptr<Picture> picture;
    engine::Rect place;
    bool keepsShape = false;

    std::mutex mutex; ///< for what `mix` needs
    double position = 0;
    std::int64_t next = 0; ///< the sample that is heard next
    bool playing = false;
    float gain = 1;
};

} // namespace desktop
