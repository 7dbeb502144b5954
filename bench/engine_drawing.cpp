#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/Window.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>

namespace engine {

/// Turned and faded sprites of one sheet, all moved since the last frame: until the batch is ready for the
/// card.
static void batchSprites(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // A tiny frame: what the card does with the batch is not the question.
    constexpr Size frame{16, 16}, screen{1363, 768};
    auto window = Window::open("Bench", frame);
    auto sheet =
        Texture::fromImage(Image::fromPixels(256, 256, std::vector<std::uint8_t>(256 * 256 * 4, 200)));
    auto scene = make<Scene>();
    for (int i = 0; i < state.range(0); ++i) {
        Rect part(float(i % 8 * 32), float(i / 8 % 8 * 32), 32, 32);
        auto sprite = make<Sprite>(make<SpriteFrame>(sheet, part, false, Point{}, part.size));
        sprite->setOpacity(std::uint8_t(100 + i % 100));
        scene->addChild(sprite);
    }
    auto& renderer = Renderer::shared();
    float time = 0;
    for (auto _ : state) {
        ++time;
        for (auto& sprite : scene->getChildren()) {
            sprite->setPosition(Point{700, 400} + Point{std::cos(time), std::sin(time)} * 300);
            sprite->setRotation(time);
        }
        renderer.beginFrame({frame, {{}, frame}, screen});
        auto start = std::chrono::steady_clock::now();
        scene->visit(renderer, {});
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        renderer.endFrame();
    }
    state.counters["draw calls"] = renderer.getStatistics().drawCalls;
}
BENCHMARK(batchSprites)->Arg(5000)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

} // namespace engine
