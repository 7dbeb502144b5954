#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/Window.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <ctime>

namespace engine {

/// Of this thread alone: the card may be played by others.
static double processorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

/// Turned and faded sprites of one sheet, all moved since the last frame: until the batch is ready for the
/// card.
static void batchSprites(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // A tiny frame: what the card does with the batch is not the question.
    constexpr Size frame{16, 16}, screen{1363, 768};
    auto window = Window::open("Bench", frame);
    auto sheet =
        Texture::fromImage(Image::fromPixels(256, 256, std::vector<std::uint8_t>(256 * 256 * 4, 200)));
    sheet->setAntiAlias(); // the first time costs a software card much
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
        double start = processorSeconds();
        scene->visit(renderer, {});
        state.SetIterationTime(processorSeconds() - start);
        renderer.endFrame();
    }
    state.counters["draw calls"] = renderer.getStatistics().drawCalls;
}
BENCHMARK(batchSprites)->Arg(5000)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

} // namespace engine
