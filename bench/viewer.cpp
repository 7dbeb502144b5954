#include "DTO/book/DTOBookPage.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/page/BookPage.h"
#include "desktop/BookApp.h"
#include "desktop/SimulatedDevice.h"
#include "desktop/VirtualMachine.h"
#include "engine/draw/Renderer.h"
#include "engine/picture/Image.h"

#include <benchmark/benchmark.h>

#include <fstream>
#include <malloc.h>

using namespace pagemoor;
namespace fs = std::filesystem;

namespace {

constexpr int spriteCount = 300, bodyCount = 100;
constexpr int floatingSpriteCount = 200, waterLayerCount = 20;

/// Returns the book file text of a page with layers of water, in which many sprites float.
std::string createSeaPage() {
    std::string items, layers;
    auto number = [](const std::string& key, double value) {
        return "<key>" + key + "</key><string>" + std::to_string(value) + "</string>";
    };
    for (int i = 0; i < floatingSpriteCount; ++i)
        items +=
            "<dict><key>Class</key><string>Sprite</string><key>Image Path</key><string>dot.png</string>" +
            number("Position X", 20 + i % 20 * 50) + number("Position Y", 20 + i / 20 * 70) +
            "<key>Shape</key><dict><key>Class</key><string>Bounding Box</string></dict><key>Behavior</key>"
            "<dict><key>Class</key><string>Physics Body With Thrust</string>" +
            number("Object Density", 0.5 + i % 7) + number("Aerodinamic Form Constant", 0.2) +
            "</dict></dict>";
    for (int i = 0; i < waterLayerCount; ++i)
        layers += "<dict><key>Class</key><string>Ambient</string>" + number("Density", 6 - i * 0.3) +
                  number("Y", i * 38) + number("Height", 60) + number("Depth", i % 3) + "</dict>";
    return "<dict><key>Class</key><string>Book Page</string><key>Id</key><string>sea</string>"
           "<key>Page Attributes</key><dict><key>World For Physics</key><dict>" +
           number("Gravity Y", -10) +
           "<key>Wall Bottom</key><string>1</string><key>Wall Top</key><string>1</string>"
           "<key>World Ambients</key><array>" +
           layers + "</array></dict></dict><key>Items</key><array>" + items + "</array></dict>";
}

/// Returns the book file text of a page with a jigsaw puzzle. The pieces are outside their correct positions.
std::string createJigsawPage() {
    std::string pieces, places;
    for (int i = 0; i < 100; ++i) {
        std::string x = std::to_string(30 + i % 10 * 40), y = std::to_string(100 + i / 10 * 40);
        pieces += "<dict><key>Class</key><string>Pieces</string><key>Image Path</key><string>dot.png</string>"
                  "<key>Position X</key><string>" +
                  x + "</string><key>Position Y</key><string>" + y + "</string></dict>";
        places += std::to_string(530 + i % 10 * 40) + ";" + y + ";";
    }
    return "<dict><key>Class</key><string>Book "
           "Page</string><key>Id</key><string>jigsaw</string><key>Items</key><array>"
           "<dict><key>Class</key><string>Puzzle</string><key>Initial Puzzle</key><string>1</string>"
           "<key>Avaliable Position</key><string>" +
           places + "</string><key>Pieces</key><array>" + pieces + "</array></dict></array></dict>";
}

/// Returns the text of a book file with four pages: a page with 300 sprites, of which 100 fall, an empty
/// page, the page with the water layers, and the page with the jigsaw puzzle.
std::string createBookFileText() {
    std::string items;
    for (int i = 0; i < spriteCount; ++i) {
        auto number = [](const char* key, int value) {
            return std::string("<key>") + key + "</key><string>" + std::to_string(value) + "</string>";
        };
        items +=
            "<dict><key>Class</key><string>Sprite</string><key>Image Path</key><string>dot.png</string>" +
            number("Id", i) + number("Depth", i % 7) + number("Position X", 20 + i % 30 * 33) +
            number("Position Y", 20 + i / 30 * 70) +
            "<key>Shape</key><dict><key>Class</key><string>Bounding Box</string></dict>" +
            (i < bodyCount ? "<key>Behavior</key><dict><key>Class</key><string>Physics Body</string></dict>"
                           : "") +
            "<key>Action List</key><array><dict><key>Class</key><string>Jump</string>" +
            number("Id", 1000 + i) + "<key>Run OnClick</key><string>1</string></dict></array></dict>";
    }
    auto page = [](const char* id, const std::string& content) {
        return std::string("<dict><key>Class</key><string>Book Page</string><key>Id</key><string>") + id +
               "</string><key>Page Attributes</key><dict><key>World For Physics</key><dict>"
               "<key>Gravity Y</key><string>-10</string><key>Wall Bottom</key><string>1</string>"
               "</dict></dict><key>Items</key><array>" +
               content + "</array></dict>";
    };
    return "<plist><array><dict><key>Viewer Version</key><string>2</string><key>Pages</key><array>" +
           page("full", items) + page("empty", "") + createSeaPage() + createJigsawPage() +
           "</array></dict></array></plist>";
}

/// Runs the app without a display. All benchmarks use the same instance.
class Reader {
public:
    static Reader& get() {
        static Reader& reader = *new Reader;
        return reader;
    }

    void openPage(int index) {
        ProductManager::sharedInstance().getBook()->goToPage(index);
        for (int i = 0; i < 10; ++i) device->runFrame();
        // The recorded calls to Java are discarded. Otherwise they would use more and more memory.
        desktop::VirtualMachine::shared().takeJavaCalls();
    }
    /// Advances the book by one frame without drawing.
    void step() { engine::Director::shared().step(1 / 60.0f); }

private:
    Reader() {
        setenv("SDL_VIDEODRIVER", "offscreen", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        engine::Renderer::shared().setPaintsOnDemand(true);
        window = desktop::Window::open("bench", desktop::designSize);
        fs::path data = fs::temp_directory_path() / "pagemoor-bench";
        fs::create_directories(data / "package");
        std::ofstream(data / "package/book.plist") << createBookFileText();
        engine::Image::fromPixels(24, 24, std::vector<std::uint8_t>(24 * 24 * 4, 200))
            ->save(data / "package/dot.png");
        desktop::VirtualMachine::shared().openDataFolder(data.string(), false);
        device = std::make_unique<desktop::SimulatedDevice>(*window, app);
        fs::remove_all(data / "files");
    }

    std::unique_ptr<desktop::Window> window;
    desktop::BookApp app;
    std::unique_ptr<desktop::SimulatedDevice> device;
};

/// Measures how long it takes to build a page that reacts to touches. The images of the page are already
/// loaded.
void buildPage(benchmark::State& state) {
    Reader::get().openPage(0);
    auto record = cast<DTOBookPage>(ProductManager::sharedInstance().getBook()->getDTO()->getDtoPage(0));
    for (auto _ : state) {
        auto page = make<BookPage>(*make<Book>(), record);
        page->onEnter();
        page->onEnterTransitionDidFinish();
        state.PauseTiming();
        page->onExit();
        page->stopActionsAndTimers();
        page = nullptr;
        state.ResumeTiming();
    }
}
BENCHMARK(buildPage)->Unit(benchmark::kMillisecond);

void moveBodies(benchmark::State& state) {
    Reader::get().openPage(1);
    Reader::get().openPage(0);
    for (auto _ : state) Reader::get().step();
}
// The number of frames is limited, because the bodies stop moving after a while.
BENCHMARK(moveBodies)->Unit(benchmark::kMillisecond)->Iterations(120);

void floatBodies(benchmark::State& state) {
    Reader::get().openPage(2);
    for (auto _ : state) Reader::get().step();
}
BENCHMARK(floatBodies)->Unit(benchmark::kMillisecond)->Iterations(600);

/// Measures the memory that is not freed after a thousand page changes.
void turnPages(benchmark::State& state) {
    auto turn = [](int times) {
        for (int i = 0; i < times; ++i) Reader::get().openPage(i % 2);
    };
    constexpr int turns = 1000;
    turn(10);
    std::size_t before = mallinfo2().uordblks;
    for (auto _ : state) turn(turns);
    state.counters["bytes left"] = double(mallinfo2().uordblks) - double(before);
}
BENCHMARK(turnPages)->Unit(benchmark::kSecond)->Iterations(1);

/// Measures the time from a touch on a puzzle piece to the end of the frame, without drawing.
void pickUpPiece(benchmark::State& state) {
    using engine::TouchDispatcher;
    Reader::get().openPage(3);
    for (int i = 0; i < 60; ++i) Reader::get().step();
    auto place =
        ProductManager::sharedInstance().getCurrentPage()->convertFromItemsPointToWorldPoint({530, 100});
    std::vector<std::pair<int, Point>> finger{{0, engine::Director::shared().convertToView(place)}};
    for (auto _ : state) {
        TouchDispatcher::shared().dispatch(TouchDispatcher::Phase::Began, finger);
        Reader::get().step();
        state.PauseTiming();
        TouchDispatcher::shared().dispatch(TouchDispatcher::Phase::Ended, finger);
        for (int i = 0; i < 40; ++i) Reader::get().step();
        state.ResumeTiming();
    }
}
BENCHMARK(pickUpPiece)->Unit(benchmark::kMillisecond)->Iterations(60);

} // namespace
