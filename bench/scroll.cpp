/*
 * Times one frame of a finger drag across a row of sprites, once for each of two scroll
 * containers. The template builds record, container and scene untimed, then each iteration sends
 * one move and steps the director. Director and touch dispatcher are shared, so the finger is
 * lifted and the director ended before the next run.
 */
#include "DTO/item/DTOShapeBoundingBox.h"
#include "DTO/item/DTOSprite.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/page/BookPage.h"
#include "Viewer/scroll/PMScroll.h"
#include "Viewer/scroll/PMScrollContainerSnap.h"
#include "engine/scene/Director.h"

#include <benchmark/benchmark.h>

using namespace pagemoor;
using Phase = engine::TouchDispatcher::Phase;

namespace {

constexpr int imageCount = 200;

/// Measures a frame in which a finger scrolls a list of images.
template <class Container, class Description>
void scrollImages(benchmark::State& state) {
    ProductMonitor::Get().onModeChanged(EMode::Execution);
    auto scroll = make<DTOPMScroll>();
    scroll->setDtoHorizontal(make<DTOPMHorizontalScroll>());
    auto record = make<Description>();
    record->setAnchorX(0);
    record->setAnchorY(0);
    record->setDtoShape(make<DTOShapeBoundingBox>());
    record->setDtoTouchMove(scroll);
    for (int i = 0; i < imageCount; ++i) {
        auto picture = make<DTOSprite>();
        picture->setImagePath(TEST_DATA "/palette.png");
        picture->setDtoShape(make<DTOShapeBoundingBox>());
        // The last picture lies at 200 * 199 = 39800, far beyond the 1363 wide window.
        picture->setPositionX(200 * i);
        record->addToItems(picture);
    }
    auto& director = engine::Director::shared();
    director.setWindowSize({1363, 768});
    auto scene = make<BookPage>(*make<Book>(), make<DTOBookPage>());
    scene->addChild(make<Container>(*scene, record));
    director.runScene(scene);
    // Keeps the work of the first two frames out of the measurement.
    for (int i = 0; i < 2; ++i) director.step(0);

    auto touch = [&](Phase phase, float x) {
        engine::TouchDispatcher::shared().dispatch(phase, {{0, director.convertToView({x, 400})}});
    };
    touch(Phase::Began, 900);
    float x = 900, step = -5;
    for (auto _ : state) {
        touch(Phase::Moved, x += step);
        director.step(1 / 60.0f);
        // Turns at 95 and 905. The next move gives 100 or 900, which fails both tests, so the
        // direction flips only once.
        if (x < 100 || x > 900) step = -step;
    }
    touch(Phase::Ended, x);
    director.end();
}
BENCHMARK(scrollImages<PMScrollContainer, DTOPMScrollContainer>)->Unit(benchmark::kMicrosecond);
BENCHMARK(scrollImages<PMScrollContainerSnap, DTOPMScrollContainerSnap>)->Unit(benchmark::kMicrosecond);

} // namespace
