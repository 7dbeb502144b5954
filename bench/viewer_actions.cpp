/*
 * Measures how long a crowded page takes to start one action and to answer a tap. Both benchmarks
 * build the same page, run it in the shared Director and measure the last child of the scene. They
 * stop the started actions while the clock is paused, so that this work is not counted. Because
 * the Director is shared, each benchmark ends it before the next one shows a page.
 */
#include "DTO/action/DTOActionMoveBy.h"
#include "DTO/item/DTOShapeBoundingBox.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/item/ActionDelegate.h"
#include "Viewer/page/BookPage.h"
#include "engine/scene/Director.h"

#include <benchmark/benchmark.h>

using namespace pagemoor;

namespace {

constexpr int itemCount = 500, actionsPerItem = 4;

/// Shows a page of items whose actions start each other.
Ptr<engine::Scene> showPage() {
    ProductMonitor::Get().onModeChanged(EMode::Execution);
    auto scene = make<BookPage>(*make<Book>(), make<DTOBookPage>());
    engine::Director::shared().setWindowSize({1363, 768});
    engine::Director::shared().runScene(scene);
    for (int i = 0; i < itemCount; ++i) {
        auto item = make<DTOPageItem>();
        item->setBoundingBoxWidth(20);
        item->setBoundingBoxHeight(20);
        // Items are 20 wide and placed 25 apart, 50 in a row. Item 499 therefore gets x = 20 + 49
        // * 25 = 1245 and y = 20 + 9 * 25 = 245.
        item->setPositionX(20 + i % 50 * 25);
        item->setPositionY(20 + i / 50 * 25);
        item->setDtoShape(make<DTOShapeBoundingBox>());
        for (int k = 0; k < actionsPerItem; ++k) {
            auto action = make<DTOActionMoveBy>();
            // Ids count through the whole page, so actions can refer to those of other items:
            // action 3 of item 2 has the id 11.
            action->setId(std::to_string(i * actionsPerItem + k));
            action->setDuration(1);
            action->setMoveByX(5);
            action->setRunOnClick(true);
            action->setIsForceAction(false);
            action->setImageOffsetX(1);
            action->setEaseType(3);
            action->setDelayToRun(0.1f);
            action->setPlayCount(3);
            // The remainder keeps each reference within the 2000 existing ids. Action 1999 names 6
            // here and 0 as its successor, so the sequence has no end.
            action->setSimultaneousActions(
                {std::to_string((i * actionsPerItem + k + 7) % (itemCount * actionsPerItem))});
            action->setNextActionInSequence(
                std::to_string((i * actionsPerItem + k + 1) % (itemCount * actionsPerItem)));
            item->addToDtoActionList(action);
        }
        scene->addChild(make<PageItem>(*scene, item));
    }
    // These frames run before the clock starts, and their zero time step uses up none of the
    // delays.
    for (int i = 0; i < 2; ++i) engine::Director::shared().step(0);
    return scene;
}

/// Measures the start of an action that uses all options except a sound.
void startAction(benchmark::State& state) {
    auto scene = showPage();
    auto& item = dynamic_cast<PageItem&>(*scene->getChildren().back());
    auto& action = *item.getActionDelegate().getActions()[0];
    for (auto _ : state) {
        action.forceRunAction();
        state.PauseTiming();
        item.stopAllActions();
        state.ResumeTiming();
    }
    engine::Director::shared().end();
}
BENCHMARK(startAction)->Unit(benchmark::kMicrosecond);

/// Measures a tap on an item, and the frame that follows. The measured item is the slowest one, because all
/// other items are checked for the touch first.
void tapItem(benchmark::State& state) {
    auto scene = showPage();
    auto& item = dynamic_cast<PageItem&>(*scene->getChildren().back());
    auto& dispatcher = engine::TouchDispatcher::shared();
    Point finger = engine::Director::shared().convertToView(item.getPosition());
    for (auto _ : state) {
        dispatcher.dispatch(engine::TouchDispatcher::Phase::Began, {{1, finger}});
        dispatcher.dispatch(engine::TouchDispatcher::Phase::Ended, {{1, finger}});
        engine::Director::shared().step(1 / 60.0f);
        state.PauseTiming();
        // A tap that misses would give a fast but meaningless time.
        if (!item.isRunningAction()) state.SkipWithError("the item did not answer");
        // Stopping the tapped item alone is not enough: its action 1996 refers to action 3, which
        // belongs to item 0.
        for (const auto& node : scene->getChildren()) node->stopAllActions();
        for (const auto& action : item.getActionDelegate().getActions()) action->stopAction();
        state.ResumeTiming();
    }
    engine::Director::shared().end();
}
BENCHMARK(tapItem)->Unit(benchmark::kMicrosecond);

} // namespace
