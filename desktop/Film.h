#pragma once

#include "desktop/Reel.h"
#include "engine/scene/Node.h"

#include <span>

namespace desktop {

/// A node that plays a video. The owner must set the current time in every frame. Images and sound follow
/// this time.
class Film : public engine::Node {
public:
    /// `name` is the name of the file in the book, for error messages. With `Wait`, the node always shows the
    /// exact image for the current time, but it plays no sound.
    Film(const std::string& name, const std::string& file, Reel::Patience patience);
    ~Film() override;

    /// Returns the duration in seconds. It is 0 if the video cannot be played, and empty while the file is
    /// being opened.
    std::optional<double> getSeconds();

    /// Sets the current time in seconds. Must be called in every frame.
    void follow(double seconds, bool playing);
    /// Sets the rectangle of the video in design points. If it is empty, the video fills the screen. With
    /// `keepsShape`, the video keeps its aspect ratio.
    void setPlace(const engine::Rect& place, bool keepsShape);
    void setGain(float gain);
    /// Adds the sound for the current time to `stereo`. Called on the audio thread.
    void mix(std::span<float> stereo);

    void draw(engine::Renderer& renderer, const engine::Affine& toScreen) override;

private:
    class Picture;

    std::string name; ///< empty after an error was logged
    const Reel::Patience patience;
    Reel pictures;
    std::unique_ptr<Reel> sound;
    engine::Ptr<Picture> picture;
    engine::Rect place;
    bool keepsShape = false;

    std::mutex mutex; ///< protects the members below, which `mixSound` uses too
    double position = 0;
    std::int64_t next = 0; ///< the number of the sample that is played next
    bool playing = false;
    float gain = 1;
};

} // namespace desktop
