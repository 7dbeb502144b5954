#include "DTO/action/DTOActionGoToPage.h"
#include "Viewer/book/PagePreloading.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/page/BasePage.h"
#include "bench/Usage.h"
#include "desktop/BookApp.h"
#include "desktop/Memory.h"
#include "desktop/SimulatedDevice.h"
#include "desktop/VirtualMachine.h"
#include "engine/draw/Renderer.h"
#include "engine/picture/ImagePreloader.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <thread>

using namespace pagemoor;
namespace fs = std::filesystem;

namespace {

/// Returns the processor time that the drawing thread has used so far. Other programs and threads do not
/// influence this time.
double getProcessorMilliseconds() { return getProcessorSeconds() * 1e3; }

/// Simulates a reader in the sample store, without a display.
class Reader {
public:
    static Reader& get() {
        static Reader& reader = *new Reader;
        return reader;
    }

    /// Calls `request`, which opens or closes a title, and runs the next frames until the new page is built.
    /// Returns the processor time in milliseconds.
    template <class Wish>
    double measureRequest(Wish request) {
        const double before = getProcessorMilliseconds();
        request();
        // In these frames, a screenshot replaces the old page, the new book is opened, and its first page is
        // built.
        for (int i = 0; i < 5; ++i) device->runFrame();
        return getProcessorMilliseconds() - before;
    }

    /// Opens a page and returns the processor time of the longest frame in milliseconds.
    double openPage(int index) {
        ProductManager::sharedInstance().getBook()->goToPage(index);
        return waitOnPage();
    }

    /// Runs frames until the images of the next pages are preloaded. Returns the processor time of the
    /// longest frame in milliseconds. Only the first frames are painted, because an emulated graphics card
    /// needs much time for each of them.
    double waitOnPage() {
        constexpr int painted = 6, turning = 45;
        auto isLookingAhead = [] {
            auto* page = ProductManager::sharedInstance().getCurrentPage();
            return (page && page->isScheduled("lookAhead")) ||
                   engine::ImagePreloader::shared().uploadNextPart();
        };
        double longest = 0;
        for (int i = 0; i < turning || isLookingAhead(); ++i) {
            engine::Renderer::shared().setPaintsOnDemand(i >= painted);
            if (i >= turning) std::this_thread::sleep_for(std::chrono::milliseconds(5));
            const double before = getProcessorMilliseconds();
            device->runFrame();
            longest = std::max(longest, getProcessorMilliseconds() - before);
        }
        engine::Renderer::shared().setPaintsOnDemand(false);
        // The recorded calls to Java are discarded. Otherwise they would use more and more memory.
        desktop::VirtualMachine::shared().takeJavaCalls();
        return longest;
    }

    /// Runs frames until the current page is complete. This function is used to measure memory instead of
    /// time.
    void waitUntilPageIsComplete() {
        for (int i = 0; i < 10; ++i) device->runFrame(0.1);
        desktop::VirtualMachine::shared().takeJavaCalls();
    }

private:
    Reader() {
        desktop::keepFreedMemoryForReuse();
        setenv("SDL_VIDEODRIVER", "offscreen", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        fs::remove_all(data);
        fs::create_directories(data);
        for (const auto& part : fs::directory_iterator(TITLES "/../store"))
            fs::create_symlink(part.path(), data / part.path().filename());
        // Uses the size of a typical window on a desktop. The images of the titles are made for a slightly
        // larger size, so they are scaled as usual.
        window = desktop::Window::open("bench", {1260, 709});
        desktop::VirtualMachine::shared().openDataFolder(data.string(), false);
        device = std::make_unique<desktop::SimulatedDevice>(*window, app);
        waitOnPage();
    }

    fs::path data = fs::temp_directory_path() / "pagemoor-turning";
    std::unique_ptr<desktop::Window> window;
    desktop::BookApp app;
    std::unique_ptr<desktop::SimulatedDevice> device;
};

constexpr const char* titles[] = {"hiccups", "party", "film", "glasses"};

/// Measures how long a reader waits when a title is opened, at each page of the title, and on the way back to
/// the store. Everything is shown for the first time, so the times include loading.
void readTitle(benchmark::State& state) {
    Reader& reader = Reader::get();
    auto& manager = ProductManager::sharedInstance();
    const std::string book = TITLES "/" + std::string(titles[state.range(0)]) + "/book.plist";
    state.SetLabel(titles[state.range(0)]);
    for (auto _ : state) {
        // Preloads the title, because the app does this while a finger rests on its cover.
        preloadBook(book);
        reader.waitOnPage();
        state.counters["opens"] =
            reader.measureRequest([&] { manager.openTitle(book, titles[state.range(0)], "1"); });
        double longest = reader.waitOnPage();
        for (int page = 1; page < manager.getBook()->getPageCount(); ++page)
            longest = std::max(longest, reader.openPage(page));
        state.counters["longest frame"] = longest;
        state.counters["back"] = reader.measureRequest([&] { manager.returnToBookshelf(); });
        reader.waitOnPage();
    }
}
BENCHMARK(readTitle)->DenseRange(0, 3)->Unit(benchmark::kSecond)->Iterations(1);

/// Measures how long it takes to open each game from a page with a map. The map leads to more games than can
/// be preloaded. A game is therefore only preloaded during the tap, which lasts a tenth of a second.
void openGamesOfMap(benchmark::State& state) {
    Reader& reader = Reader::get();
    auto& manager = ProductManager::sharedInstance();
    manager.openTitle(TITLES "/party/book.plist", "party", "1");
    reader.waitOnPage();
    constexpr int map = 1;
    for (auto _ : state) {
        std::vector<double> longest;
        reader.openPage(map);
        const auto record = manager.getCurrentPage()->getDTO();
        for (auto* way : record->findByType<DTOActionGoToPage>()) {
            reader.openPage(map);
            preloadLinkedPage(*manager.getCurrentPage(), way->getIndex());
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            longest.push_back(reader.openPage(way->getIndex()));
        }
        std::ranges::sort(longest);
        state.counters["longest frame"] = longest.back();
        state.counters["of half of them"] = longest[longest.size() / 2];
    }
    manager.returnToBookshelf();
    reader.waitOnPage();
}
BENCHMARK(openGamesOfMap)->Unit(benchmark::kSecond)->Iterations(1);

/// Measures the memory that remains in use after a reader has opened all pages of all titles ten times.
void readAllTitlesTenTimes(benchmark::State& state) {
    Reader& reader = Reader::get();
    auto& manager = ProductManager::sharedInstance();
    engine::Renderer::shared().setPaintsOnDemand(true);
    for (auto _ : state)
        for (int walk = 1; walk <= 10; ++walk) {
            for (const char* title : titles) {
                manager.openTitle(TITLES "/" + std::string(title) + "/book.plist", title, "1");
                reader.waitUntilPageIsComplete();
                for (int page = 1; page < manager.getBook()->getPageCount(); ++page) {
                    manager.getBook()->goToPage(page);
                    reader.waitUntilPageIsComplete();
                }
                manager.returnToBookshelf();
                reader.waitUntilPageIsComplete();
            }
            if (walk == 2 || walk == 10)
                state.counters["MB after " + std::to_string(walk)] = getMemoryMegabytes();
        }
}
BENCHMARK(readAllTitlesTenTimes)->Unit(benchmark::kSecond)->Iterations(1);

} // namespace
