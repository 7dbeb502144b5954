#include "DTO/action/DTOActionGoToPage.h"
#include "Viewer/book/PagesAhead.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/page/BasePage.h"
#include "bench/Usage.h"
#include "desktop/BookApp.h"
#include "desktop/Memory.h"
#include "desktop/Player.h"
#include "desktop/VirtualMachine.h"
#include "engine/draw/Renderer.h"
#include "engine/picture/PicturesAhead.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <thread>

using namespace pagemoor;
namespace fs = std::filesystem;

namespace {

/// What the thread that draws has worked so far, whatever else the machine does.
double drawingMilliseconds() { return processorSeconds() * 1e3; }

/// A reader in the sample store, on a device without a display.
class Reader {
public:
    static Reader& get() {
        static Reader& reader = *new Reader;
        return reader;
    }

    /// Plays until what was asked for is there, and answers what all of it took.
    template <class Wish>
    double waitFor(Wish wish) {
        const double before = drawingMilliseconds();
        wish();
        // A picture instead of the page, the new book, its first page.
        for (int i = 0; i < 5; ++i) player->frame();
        return drawingMilliseconds() - before;
    }

    /// The longest frame of a turn, and of some time on the page.
    double turnTo(int index) {
        ProductManager::sharedInstance().getBook()->goToPage(index);
        return look();
    }

    /// Until the next pages are ready, as they are for whoever looks at this one for a few seconds. Where the
    /// processor plays the card a painted frame takes it long, and only the first ones bring anything new.
    double look() {
        constexpr int painted = 6, turning = 45;
        auto isLookingAhead = [] {
            auto* page = ProductManager::sharedInstance().getCurrentPage();
            return (page && page->isScheduled("lookAhead")) || engine::PicturesAhead::shared().upload();
        };
        double longest = 0;
        for (int i = 0; i < turning || isLookingAhead(); ++i) {
            engine::Renderer::shared().setPaintsOnDemand(i >= painted);
            if (i >= turning) std::this_thread::sleep_for(std::chrono::milliseconds(5));
            const double before = drawingMilliseconds();
            player->frame();
            longest = std::max(longest, drawingMilliseconds() - before);
        }
        engine::Renderer::shared().setPaintsOnDemand(false);
        desktop::VirtualMachine::shared().takeCalls(); // it keeps them until then
        return longest;
    }

    /// Until the page stands: for whoever asks what stays behind, not how long it takes.
    void glance() {
        for (int i = 0; i < 10; ++i) player->frame(0.1);
        desktop::VirtualMachine::shared().takeCalls();
    }

private:
    Reader() {
        desktop::reuseMemory();
        setenv("SDL_VIDEODRIVER", "offscreen", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        fs::remove_all(data);
        fs::create_directories(data);
        for (const auto& part : fs::directory_iterator(TITLES "/../store"))
            fs::create_symlink(part.path(), data / part.path().filename());
        // Somewhat smaller than the pictures of the titles are made for, as most windows are.
        window = engine::Window::open("bench", {1260, 709});
        desktop::VirtualMachine::shared().open(data.string(), false);
        player = std::make_unique<desktop::Player>(*window, app);
        look();
    }

    fs::path data = fs::temp_directory_path() / "pagemoor-turning";
    std::unique_ptr<engine::Window> window;
    desktop::BookApp app;
    std::unique_ptr<desktop::Player> player;
};

constexpr const char* titles[] = {"hiccups", "party", "film", "glasses"};

/// Out of the store into a title, through it page by page, and back. Whatever is shown for the first time
/// counts as much as the rest.
void firstWalk(benchmark::State& state) {
    Reader& reader = Reader::get();
    auto& manager = ProductManager::sharedInstance();
    const std::string book = TITLES "/" + std::string(titles[state.range(0)]) + "/book.plist";
    state.SetLabel(titles[state.range(0)]);
    for (auto _ : state) {
        lookInto(book); // as a finger does on its way to a tap
        reader.look();
        state.counters["opens"] =
            reader.waitFor([&] { manager.openTitle(book, titles[state.range(0)], "1"); });
        double longest = reader.look();
        for (int page = 1; page < manager.getBook()->getPageCount(); ++page)
            longest = std::max(longest, reader.turnTo(page));
        state.counters["longest frame"] = longest;
        state.counters["back"] = reader.waitFor([&] { manager.returnToBookshelf(); });
        reader.look();
    }
}
BENCHMARK(firstWalk)->DenseRange(0, 3)->Unit(benchmark::kSecond)->Iterations(1);

/// From a map into each of the games that it leads to, more than there is room for. A tap takes a tenth of a
/// second.
void gamesOfAMap(benchmark::State& state) {
    Reader& reader = Reader::get();
    auto& manager = ProductManager::sharedInstance();
    manager.openTitle(TITLES "/party/book.plist", "party", "1");
    reader.look();
    constexpr int map = 1;
    for (auto _ : state) {
        std::vector<double> longest;
        reader.turnTo(map);
        const auto record = manager.getCurrentPage()->getDTO();
        for (auto* way : record->findByType<DTOActionGoToPage>()) {
            reader.turnTo(map);
            lookBeyond(*manager.getCurrentPage(), way->getIndex());
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            longest.push_back(reader.turnTo(way->getIndex()));
        }
        std::ranges::sort(longest);
        state.counters["longest frame"] = longest.back();
        state.counters["of half of them"] = longest[longest.size() / 2];
    }
    manager.returnToBookshelf();
    reader.look();
}
BENCHMARK(gamesOfAMap)->Unit(benchmark::kSecond)->Iterations(1);

/// What ten walks through all titles leave behind.
void tenWalks(benchmark::State& state) {
    Reader& reader = Reader::get();
    auto& manager = ProductManager::sharedInstance();
    engine::Renderer::shared().setPaintsOnDemand(true);
    for (auto _ : state)
        for (int walk = 1; walk <= 10; ++walk) {
            for (const char* title : titles) {
                manager.openTitle(TITLES "/" + std::string(title) + "/book.plist", title, "1");
                reader.glance();
                for (int page = 1; page < manager.getBook()->getPageCount(); ++page) {
                    manager.getBook()->goToPage(page);
                    reader.glance();
                }
                manager.returnToBookshelf();
                reader.glance();
            }
            if (walk == 2 || walk == 10)
                state.counters["MB after " + std::to_string(walk)] = residentMegabytes();
        }
}
BENCHMARK(tenWalks)->Unit(benchmark::kSecond)->Iterations(1);

} // namespace
