#include "DTO/book/DTOBook.h"
#include "DTO/book/DTOBookPage.h"
#include "DTO/game/DTOColorByLine.h"
#include "DTO/game/DTOColorByLineRegion.h"
#include "DTO/game/DTOPencil.h"
#include "DTO/item/DTOShapeBoundingBox.h"
#include "DTO/item/DTOSprite.h"
#include "DTO/motion/DTOColorByLinePaint.h"
#include "DTO/motion/DTOConnectDots.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/game/ConnectDots.h"
#include "desktop/VirtualMachine.h"
#include "desktop/Window.h"
#include "engine/picture/Image.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"

#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

using namespace pagemoor;
using Phase = engine::TouchDispatcher::Phase;

namespace {

constexpr float width = 1024, height = 768;

/// Returns a colouring game with one red pencil. The reader draws on the image `paper`.
Ptr<DTOPageItem> createColouringGame(const Ptr<DTOColorByLineRegion>& paper) {
    auto pencil = make<DTOPencil>();
    pencil->setPencilColor({240, 90, 80});
    auto game = make<DTOColorByLine>();
    game->setAnchorX(0);
    game->setAnchorY(0);
    game->setRegion(paper);
    game->addToPencils(pencil);
    return game;
}

/// Opens a book with a single page, which shows an image that `brush` can draw on.
void openDrawingPage(const Ptr<DTOPaint>& brush) {
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    setenv("SDL_AUDIODRIVER", "dummy", true);
    static auto window = desktop::Window::open("bench", {1363, 768});
    auto data = std::filesystem::temp_directory_path() / "pagemoor-bench-drawing";
    std::filesystem::create_directories(data / "package");
    std::ofstream(data / "package/book.plist").flush();
    engine::Image::fromPixels(int(width), int(height),
                              std::vector<std::uint8_t>(std::size_t(width * height * 4), 200))
        ->save(data / "package/page.png");
    desktop::VirtualMachine::shared().openDataFolder(data.string(), false);

    auto paper = cast<DTOColorByLinePaint>(brush) ? make<DTOColorByLineRegion>() : nullptr;
    auto picture = paper ? Ptr<DTOSprite>(paper) : make<DTOSprite>();
    picture->setImagePath("page.png");
    picture->setHasMutableTexture(true);
    picture->setAnchorX(0);
    picture->setAnchorY(0);
    picture->setDtoShape(make<DTOShapeBoundingBox>());
    picture->setDtoTouchMove(brush);
    auto page = make<DTOBookPage>();
    page->addToItems(paper ? createColouringGame(paper) : picture);
    auto book = make<DTOBook>();
    book->addToPages(page);
    ProductMonitor::Get().onModeChanged(EMode::Execution);
    ProductManager::sharedInstance().openStoreFront(book);
    ProductManager::sharedInstance().run();
    for (int i = 0; i < 10; ++i) engine::Director::shared().step(1 / 60.0f);
}

/// Measures a frame in which a fast finger draws a long line. The time includes the upload of the changed
/// image to the graphics card.
template <class Description>
void drawStroke(benchmark::State& state) {
    auto brush = make<Description>();
    brush->setRadius(float(state.range(0)));
    if (auto game = cast<DTOConnectDots>(brush)) game->setConditionToConnect(ConnectDots::InsideShape);
    openDrawingPage(brush);
    auto touch = [](Phase phase, Point p) {
        engine::TouchDispatcher::shared().dispatch(phase, {{0, engine::Director::shared().convertToView(p)}});
    };
    Point finger{600, 400}, way{170, 110};
    touch(Phase::Began, finger);
    constexpr int framesOfStroke = 10;
    for (int frame = 1; auto _ : state) {
        if (frame++ % framesOfStroke == 0) {
            touch(Phase::Ended, finger);
            touch(Phase::Began, finger);
        }
        finger += way;
        if (finger.x < 350 || finger.x > 1000) way.x = -way.x;
        if (finger.y < 150 || finger.y > 600) way.y = -way.y;
        touch(Phase::Moved, finger);
        engine::Director::shared().step(1 / 60.0f);
    }
    touch(Phase::Ended, finger);
    ProductManager::sharedInstance().end();
    engine::Director::shared().end();
}
BENCHMARK(drawStroke<DTOPaint>)->Arg(8)->Arg(45)->Unit(benchmark::kMicrosecond);
BENCHMARK(drawStroke<DTOColorByLinePaint>)->Arg(8)->Arg(45)->Unit(benchmark::kMicrosecond);
BENCHMARK(drawStroke<DTOConnectDots>)->Arg(8)->Arg(45)->Unit(benchmark::kMicrosecond);

} // namespace
