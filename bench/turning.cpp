#include "Viewer/book/ProductManager.h"
#include "desktop/BookApp.h"
#include "desktop/Player.h"
#include "desktop/VirtualMachine.h"
#include "engine/draw/Renderer.h"
#include "engine/picture/PicturesAhead.h"

#include <benchmark/benchmark.h>

#include <ctime>
#include <filesystem>

using namespace pagemoor;
namespace fs = std::filesystem;

namespace {

/// What the thread that draws has worked so far, whatever else the machine does.
double drawingMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// A reader who goes through a sample title page by page, and looks at each for a while.
void walkThroughTitle(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    setenv("SDL_AUDIODRIVER", "dummy", true);
    fs::path data = fs::temp_directory_path() / "pagemoor-turning";
    fs::create_directories(data);
    fs::remove(data / "package");
    fs::create_directory_symlink(TITLES "/hiccups", data / "package");
    engine::Renderer::shared().setPaintsOnDemand(true);
    auto window = engine::Window::open("bench", desktop::designSize);
    desktop::BookApp app;
    desktop::VirtualMachine::shared().open(data.string(), false);
    desktop::Player player(*window, app);

    double longest = 0;
    std::size_t most = 0;
    for (auto _ : state) {
        // What draws here without a card prepares itself during a first walk.
        for (int page = 0; page < 20; ++page) {
            double onPage = 0;
            // Whoever looks at a page gives more time than this.
            while (engine::PicturesAhead::shared().upload()) player.frame();
            most = std::max(most, engine::PicturesAhead::shared().getBytes());
            ProductManager::sharedInstance().goToPage(page % 10, false, false);
            for (int i = 0; i < 60; ++i) {
                double before = drawingMilliseconds();
                player.frame();
                onPage = std::max(onPage, drawingMilliseconds() - before);
            }
            if (page > 10) longest = std::max(longest, onPage);
            desktop::VirtualMachine::shared().takeCalls(); // it keeps them until then
        }
    }
    state.counters["longest frame"] = longest;
    state.counters["MB waiting"] = double(most) / 1e6;
}
BENCHMARK(walkThroughTitle)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
