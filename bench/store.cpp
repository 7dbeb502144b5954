#include "DTO/item/DTOShapeBoundingBox.h"
#include "DTO/motion/DTOPMScroll.h"
#include "DTO/motion/DTOPMVerticalScroll.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/page/BookPage.h"
#include "Viewer/store/Vuruzuzor.h"
#include "bench/Device.h"
#include "engine/picture/ImagePreloader.h"
#include "engine/scene/Director.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/purchase/InAppPurchaseInterface.h"

#include <benchmark/benchmark.h>

using namespace pagemoor;
using Phase = engine::TouchDispatcher::Phase;

namespace {

constexpr int titleCount = 200;

/// A store front that has already received its list of titles. If `covers` is true, the cover images of all
/// titles are already on the device.
class StoreFront {
public:
    explicit StoreFront(bool covers) {
        const auto data = openDevice("store");
        std::string list;
        for (int i = 0; i < titleCount; ++i) {
            const std::string n = std::to_string(i);
            list += (i ? R"(,{"productId":"p-)" : R"({"productId":"p-)") + n + R"(","inAppId":"title)" + n +
                    R"(","productIndex":")" + n + R"(","bundleName":"title)" + n +
                    R"(","minVersion":"1.0","resourcesVersion":"1","available":true,"visible":true})";
            auto folder = data / "files" / ("title" + n) / "Resources/1/ipad";
            if (!covers) continue;
            create_directories(folder);
            copy_file(TEST_DATA "/palette.png", folder / "Icon.png");
        }
        DBResponseManager::parseSingleProductListResponse(
            R"({"success":true,"content":{"list":[)" + list + "]}}", true);

        ProductMonitor::Get().onModeChanged(EMode::Execution);
        director.setWindowSize({1363, 768});
        auto look = make<DTOBookshelfScrollItem>();
        look->setItemWidth(200);
        look->setItemHeight(250);
        look->setDtoShape(make<DTOShapeBoundingBox>());
        look->setItemSprite(make<DTOSprite>());
        auto scroll = make<DTOPMScroll>();
        scroll->setDtoVertical(make<DTOPMVerticalScroll>());
        auto container = make<DTOPMScrollContainer>();
        container->setAnchorX(0);
        container->setAnchorY(0);
        container->setDtoShape(make<DTOShapeBoundingBox>());
        container->setDtoTouchMove(scroll);
        record->setMaxColumns(4);
        record->setColumnOffset(210);
        record->setInitialPositionX(120);
        record->setInitialPositionY(600);
        record->setAppsContainer(container);
        record->setBookShelfItemTemplate(look);
    }
    ~StoreFront() { director.end(); }

    void open() {
        auto scene = make<engine::Scene>();
        scene->addChild(make<Vuruzuzor>(*page, record));
        director.replaceScene(scene);
        director.step(0);
    }

    engine::Director& director = engine::Director::shared();
    Ptr<BasePage> page = make<BookPage>(*make<Book>(), make<DTOBookPage>());
    Ptr<DTOBookshelf> record = make<DTOBookshelf>();
};

/// Measures the time until the first frame of the store front is ready. The target is 50 ms without cover
/// images.
void openStoreFront(benchmark::State& state) {
    StoreFront front(state.range());
    for (auto _ : state) front.open();
}
BENCHMARK(openStoreFront)->ArgName("covers")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

/// Measures a frame in which a finger scrolls the store front. The target is 1 ms.
void scrollStoreFront(benchmark::State& state) {
    StoreFront front(true);
    front.open();
    // Wait until all icons exist and the images near the screen are loaded.
    auto& images = engine::ImagePreloader::shared();
    for (int i = 0; i < titleCount + 20 || images.uploadNextPart(); ++i) front.director.step(1 / 60.0f);
    auto touch = [&](Phase phase, float y) {
        engine::TouchDispatcher::shared().dispatch(phase, {{0, front.director.convertToView({300, y})}});
    };
    float y = 300, step = 5;
    touch(Phase::Began, y);
    for (auto _ : state) {
        touch(Phase::Moved, y += step);
        front.director.step(1 / 60.0f);
        if (y < 100 || y > 700) step = -step;
    }
    touch(Phase::Ended, y);
}
BENCHMARK(scrollStoreFront)->Unit(benchmark::kMicrosecond);

/// Measures how long the store front does not react when the reader restores all titles.
void restoreAllTitles(benchmark::State& state) {
    std::string ids;
    for (int i = 0; i < titleCount; ++i) ids += "title" + std::to_string(i) + ';';
    StoreFront front(true);
    front.open();
    for (auto _ : state) billing().onProductsRestored(true, ids);
}
BENCHMARK(restoreAllTitles)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
