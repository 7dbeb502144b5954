#include "desktop/Film.h"

#include "engine/draw/Primitives.h"
#include "engine/picture/Texture.h"
#include "engine/scene/Director.h"
#include "utility/Log.h"

#include <algorithm>
#include <cmath>

namespace desktop {

using namespace engine;

/// The texture of the video node. It shows one image after the other.
class Film::Picture : public Texture {
public:
    explicit Picture(const Reel::Piece& piece) : Texture(piece.width, piece.height) {}

    bool fits(const Reel::Piece& piece) const {
        return piece.width == getPixelWidth() && piece.height == getPixelHeight();
    }
    int getQuarterTurns() const { return piece->quarterTurns; }
    /// Returns the size of the image after it is rotated.
    Size getUprightSize() const {
        const Size size = getContentSize();
        return getQuarterTurns() % 2 ? Size{size.height, size.width} : size;
    }
    void show(std::shared_ptr<const Reel::Piece> next) {
        if (next == piece) return;
        piece = std::move(next);
        uploadOpaque(piece->pixels);
    }

private:
    void reload() override {
        Texture::reload();
        if (piece) uploadOpaque(piece->pixels);
    }

    std::shared_ptr<const Reel::Piece> piece;
};

Film::Film(const std::string& name, const std::string& file, Reel::Patience patience)
    : name(name), patience(patience), pictures(file, Reel::Pictures) {
    if (patience == Reel::Hurry)
        sound = std::make_unique<Reel>(file, Reel::Sound);
    else
        getSeconds(); // logs an error immediately if the file is not a video
}

Film::~Film() = default;

std::optional<double> Film::getSeconds() {
    auto seconds = pictures.getSeconds(patience);
    if (std::string problem = pictures.getProblem(); !problem.empty() && !name.empty())
        kiv::util::log::Log::WriteError("The video \"" + std::exchange(name, {}) +
                                        "\" cannot be played: " + problem);
    return sound && !sound->getSeconds(patience) ? std::nullopt : seconds;
}

void Film::follow(double seconds, bool isPlaying) {
    std::lock_guard lock(mutex);
    position = seconds;
    playing = isPlaying;
    // Do not correct small differences, because every jump in the sound is audible.
    constexpr double mostApart = 0.12;
    if (std::abs(double(next) / Decoder::samplesPerSecond - seconds) > mostApart)
        next = std::llround(seconds * Decoder::samplesPerSecond);
}

void Film::setPlace(const Rect& onScreen, bool keeps) {
    place = onScreen;
    keepsShape = keeps;
}

void Film::setGain(float value) {
    std::lock_guard lock(mutex);
    gain = std::clamp(value, 0.0f, 1.0f);
}

void Film::mix(std::span<float> stereo) {
    std::lock_guard lock(mutex);
    if (!playing || !sound) return;
    // If a part of the sound is not decoded in time, it is skipped. Otherwise sound and images would no
    // longer match.
    std::int64_t heard = next;
    sound->sound(heard, stereo, gain);
    next += std::int64_t(stereo.size() / 2);
}

void Film::draw(Renderer& renderer, const Affine& toScreen) {
    if (!renderer.isPainting()) return;
    if (auto piece = pictures.at(position, patience)) {
        if (!picture || !picture->fits(*piece)) picture = make<Picture>(*piece);
        picture->show(std::move(piece));
    }
    if (!picture) return;
    Rect box = place;
    if (place.size.isEmpty()) {
        box = {Director::shared().getVisibleOrigin(), Director::shared().getVisibleSize()};
        primitives::rectangle(renderer, toScreen, box, {0, 0, 0, 255});
    }
    if (keepsShape || place.size.isEmpty()) {
        const Size whole = picture->getUprightSize();
        const Size size = whole * std::min(box.size.width / whole.width, box.size.height / whole.height);
        box = {box.centre() - Point{size.width, size.height} / 2, size};
    }
    // Texture coordinates of the corners, in clockwise order. A rotation by 90 degrees moves each of them to
    // the next corner.
    constexpr Point corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    enum { UpperLeft, UpperRight, LowerRight, LowerLeft };
    auto at = [&](float x, float y, int corner) {
        const Point texture = corners[(corner + 4 - picture->getQuarterTurns()) % 4];
        return engine::Vertex{x, y, texture.x, texture.y, {}};
    };
    renderer.drawQuad({at(box.minX(), box.minY(), LowerLeft), at(box.maxX(), box.minY(), LowerRight),
                       at(box.minX(), box.maxY(), UpperLeft), at(box.maxX(), box.maxY(), UpperRight)},
                      picture.get());
}

} // namespace desktop
