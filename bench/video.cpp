#include "bench/Usage.h"
#include "desktop/VideoNode.h"
#include "desktop/Window.h"
#include "engine/draw/Renderer.h"
#include "engine/picture/Image.h"
#include "engine/scene/Director.h"

#include <benchmark/benchmark.h>

#include <cstdlib>

using namespace desktop;
using engine::Director;

namespace {

/// A video of two seconds with 1280 x 720 pixels and 25 frames per second.
constexpr const char* videoFile = BENCH_DATA "/film.mp4";

void openWindow() {
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    static auto window = desktop::Window::open("bench", {1363, 768});
    Director::shared().setWindowSize({1363, 768});
    Director::shared().runScene(engine::make<engine::Scene>());
    Director::shared().step(0);
}

} // namespace

/// Measures the processor time of the drawing thread for a frame that shows a new image of a video. The
/// target is 2 ms.
static void drawVideo(benchmark::State& state) {
    openWindow();
    auto film = engine::make<VideoNode>("film", videoFile, MediaStream::Wait);
    Director::shared().getUnderlay().addChild(film);
    double time = 0;
    for (auto _ : state) {
        time = time < 1.9 ? time + 0.04 : 0;
        film->setPlaybackTime(time, true);
        const double start = getProcessorSeconds();
        Director::shared().draw();
        state.SetIterationTime(getProcessorSeconds() - start);
    }
    film->removeFromParent();
}
BENCHMARK(drawVideo)->UseManualTime()->Iterations(300)->Unit(benchmark::kMicrosecond);

/// Opens many videos and closes each of them in the middle. After the first few videos, the used memory
/// should not increase any more.
static void openVideos(benchmark::State& state) {
    openWindow();
    double early = 0;
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) {
            auto film =
                engine::make<VideoNode>("film", videoFile, i % 2 ? MediaStream::Wait : MediaStream::DontWait);
            Director::shared().getUnderlay().addChild(film);
            film->setPlaybackTime(0.5, true);
            Director::shared().draw();
            // Reads a pixel, so that an emulated graphics card finishes its work. Otherwise it would keep the
            // images in memory for longer.
            engine::Renderer::shared().capture({0, 0, 1, 1});
            film->removeFromParent();
            if (i == 20) early = getMemoryMegabytes();
        }
    }
    state.counters["MB more"] = getMemoryMegabytes() - early;
}
BENCHMARK(openVideos)->Iterations(1)->Unit(benchmark::kMillisecond);
