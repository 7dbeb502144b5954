#include "engine/action/Actions.h"
#include "engine/scene/Director.h"

#include <benchmark/benchmark.h>

namespace engine {

static Ptr<Scene> runScene() {
    auto scene = make<Scene>();
    Director::shared().setWindowSize({1363, 768});
    Director::shared().runScene(scene);
    for (int i = 0; i < 2; ++i) Director::shared().step(0);
    return scene;
}

/// Measures the actions of sprites that move, rotate and fade, without drawing.
static void stepSprites(benchmark::State& state) {
    auto scene = runScene();
    for (int i = 0; i < state.range(0); ++i) {
        auto node = make<Node>();
        scene->addChild(node);
        node->runAction(repeatForever(moveBy(1000, {float(i), 500})));
        node->runAction(repeatForever(rotateBy(1000, 360)));
        node->runAction(fadeTo(100000, 0));
    }
    for (auto _ : state) Director::shared().step(1 / 60.0f);
    Director::shared().end();
}
BENCHMARK(stepSprites)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// Measures nested actions as they occur in books: a delay, an eased movement and a call at the end, which
/// are repeated with a variable speed.
static void stepNestedActions(benchmark::State& state) {
    auto scene = runScene();
    int calls = 0;
    for (int i = 0; i < state.range(0); ++i) {
        auto node = make<Node>();
        scene->addChild(node);
        auto move = ease(sequence({moveBy(0.5f, {100, 0}), moveBy(0.5f, {-100, 0})}), Ease::InOut);
        auto chain =
            sequence({delay(0.1f), move, runTogether({createCallAction([&] { ++calls; }), delay(0.5f)})});
        node->runAction(make<SpeedAction>(repeatForever(chain), 1));
    }
    for (auto _ : state) Director::shared().step(1 / 60.0f);
    Director::shared().end();
}
BENCHMARK(stepNestedActions)->Arg(1000)->Unit(benchmark::kMicrosecond);

} // namespace engine
