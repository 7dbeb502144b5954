#include "bench/Usage.h"
#include "desktop/Window.h"
#include "engine/action/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"

#include <benchmark/benchmark.h>

#include <cstdlib>

namespace engine {

/// Measures a frame with many sprites of one sprite sheet, which move, rotate and fade. The time includes the
/// preparation of the draw calls, but not their execution by the graphics card.
static void drawMovingSprites(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // Runs the emulated graphics card on this thread, after each measurement. On other threads, it would run
    // at the same time as the measured code and slow it down.
    setenv("LP_NUM_THREADS", "0", 0);
    // Only an empty corner of the screen is drawn, because the speed of the graphics card is not measured.
    constexpr Size frame{16, 16}, screen{1363, 768};
    auto window = desktop::Window::open("Bench", frame);
    auto sheet =
        Texture::fromImage(Image::fromPixels(256, 256, std::vector<std::uint8_t>(256 * 256 * 4, 200)));
    auto scene = make<Scene>();
    auto& director = Director::shared();
    director.setWindowSize(frame);
    director.runScene(scene);
    for (int i = 0; i < state.range(0); ++i) {
        Rect part(float(i % 8 * 32), float(i / 8 % 8 * 32), 32, 32);
        auto sprite = make<Sprite>(make<SpriteFrame>(sheet, part, false, Point{}, part.size));
        sprite->setPosition({float(300 + i % 1000), float(300 + i % 400)});
        sprite->runAction(repeatForever(moveBy(1000, {float(i % 50), 50})));
        sprite->runAction(repeatForever(rotateBy(1000, 360)));
        sprite->runAction(fadeTo(100000, 0));
        scene->addChild(sprite);
    }
    director.step(0);
    auto& renderer = Renderer::shared();
    double stepped = 0, batched = 0;
    auto draw = [&] {
        renderer.beginFrame({frame, {{}, screen}, screen});
        const double ready = getProcessorSeconds();
        scene->drawWithChildren(renderer, {});
        const double end = getProcessorSeconds();
        renderer.endFrame();
        return end - ready;
    };
    draw(), draw(); // the first two frames allocate memory
    for (auto _ : state) {
        const double start = getProcessorSeconds();
        director.step(1 / 60.0f);
        const double step = getProcessorSeconds() - start, batch = draw();
        stepped += step;
        batched += batch;
        state.SetIterationTime(step + batch);
    }
    const double each = 1e6 / double(state.iterations());
    state.counters["stepped us"] = stepped * each;
    state.counters["batched us"] = batched * each;
    state.counters["draw calls"] = renderer.getStatistics().drawCalls;
    director.end();
}
BENCHMARK(drawMovingSprites)->Arg(5000)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

} // namespace engine
