#include "SceneTest.h"

#include <gmock/gmock.h>
#include <thread>

namespace engine {

using testing::ElementsAre;
using Log = std::vector<std::string>;

/// A node that logs its own events.
class LoggingNode : public Node {
public:
    LoggingNode(std::string name, Log& log) : name(std::move(name)), log(log) {}
    ~LoggingNode() override { log.push_back(name + " dies"); }
    void onEnter() override {
        Node::onEnter();
        log.push_back(name + " enters");
    }
    void onEnterTransitionDidFinish() override {
        Node::onEnterTransitionDidFinish();
        log.push_back(name + " is there");
    }
    void onExit() override {
        Node::onExit();
        log.push_back(name + " leaves");
    }
    void update(float) override { log.push_back(name + " updates"); }

    std::string name;
    Log& log;
};

class NodeTest : public SceneTest {
protected:
    Ptr<LoggingNode> createLoggingNode(std::string name) { return make<LoggingNode>(std::move(name), log); }
};

void expectNear(Point a, Point b) {
    EXPECT_NEAR(a.x, b.x, 1e-3);
    EXPECT_NEAR(a.y, b.y, 1e-3);
}

TEST_F(NodeTest, ConvertsCoordinatesWithAnchorScaleAndRotation) {
    auto parent = addNode(), child = make<Node>();
    parent->setPosition({100, 50});
    parent->setScale(2);
    parent->addChild(child);
    child->setContentSize({10, 20});
    child->setAnchorPoint({0.5f, 0.5f});
    child->setPosition({30, 40});
    child->setRotation(90);

    expectNear(child->convertAnchorOffsetToWorld({}), {160, 130});
    expectNear(child->convertAnchorOffsetToWorld({0, 1}), {162, 130}); // the rotation turns "up" into "right"
    expectNear(child->convertToWorldSpace({}), {140, 140});
    expectNear(child->convertToNodeSpace({140, 140}), {});
    expectNear(child->convertWorldToAnchorOffset({160, 130}), {});
    Rect box = child->boundingBox();
    expectNear(box.origin, {20, 35});
    expectNear({box.size.width, box.size.height}, {20, 10});

    child->setRotation(0);
    child->setIgnoresAnchorForPosition(true);
    expectNear(child->convertToWorldSpace({}), {160, 130});
}

TEST_F(NodeTest, SortsChildrenByZAndInsertionOrder) {
    auto parent = addNode();
    std::vector<Ptr<Node>> n;
    for (int z : {5, 1, 5, -1}) parent->addChild(n.emplace_back(make<Node>()), z);
    EXPECT_THAT(parent->getChildren(), ElementsAre(n[3], n[1], n[0], n[2]));
    parent->reorderChild(*n[0], 1000);
    EXPECT_THAT(parent->getChildren(), ElementsAre(n[3], n[1], n[2], n[0]));
    parent->reorderChild(*n[0], 5);
    EXPECT_THAT(parent->getChildren(), ElementsAre(n[3], n[1], n[0], n[2]));
}

TEST_F(NodeTest, EntersChildrenFirstAndExitsOnce) {
    auto parent = createLoggingNode("parent");
    parent->addChild(createLoggingNode("child"));
    scene->addChild(parent);
    parent->removeFromParent();
    EXPECT_EQ(scene->getChildren().size(), 0u);
    parent = nullptr;
    EXPECT_THAT(log, ElementsAre("child enters", "parent enters", "child is there", "parent is there",
                                 "child leaves", "parent leaves", "parent dies", "child dies"));
}

TEST_F(NodeTest, ChildrenCanMoveToAnotherParent) {
    auto first = addNode(), second = addNode(), child = make<Node>();
    first->addChild(child);
    child->runAction(moveBy(1, {60, 0}));
    runFrame(0.5f);
    second->addChild(child);
    EXPECT_TRUE(first->getChildren().empty());
    runFrame(0.5f);
    EXPECT_EQ(child->getPosition(), Point(60, 0));
}

TEST_F(NodeTest, UpdatesRunInRequestOrderInsideTheScene) {
    auto a = createLoggingNode("a"), b = createLoggingNode("b"), c = createLoggingNode("c"),
         outside = createLoggingNode("outside");
    for (auto& node : {b, a, c, outside}) node->scheduleFrameUpdates();
    for (auto& node : {a, b, c}) scene->addChild(node);
    log.clear();
    runFrame();
    c->pause();
    b->removeFromParent(false);
    runFrame();
    scene->addChild(b);
    c->resume();
    a->removeFromParent(true);
    scene->addChild(a);
    log.push_back("-");
    runFrame();
    EXPECT_THAT(log, ElementsAre("b updates", "a updates", "c updates", "b leaves", "a updates", "b enters",
                                 "b is there", "a leaves", "a enters", "a is there", "-", "b updates",
                                 "c updates"));
}

TEST_F(NodeTest, TimersRunOnceOrRepeatedly) {
    auto node = make<Node>();
    int once = 0, often = 0;
    node->scheduleOnce("once", 0, [&](float) { ++once; });
    node->scheduleOnce("once", 0.5f, [&](float) { ++once; });
    node->schedule(
        "often", 0.1f, [&](float) { ++often; }, 3, 0.2f);
    runFrames(60);
    EXPECT_EQ(once + often, 0) << "timers must not run while the node is outside the scene";
    scene->addChild(node);
    runFrames(29);
    EXPECT_EQ(once, 0);
    runFrame(1 / 60.0f);
    EXPECT_EQ(once, 1);
    EXPECT_FALSE(node->isScheduled("once"));
    runFrames(60);
    EXPECT_EQ(once, 1);
    EXPECT_EQ(often, 3);
}

TEST_F(NodeTest, RunsTasksOfOtherThreadsWhileFramesAreStopped) {
    bool freed = false;
    Director::shared().stopFrameLoop();
    Director::shared().runInNextStep([&] { freed = true; });
    scene->scheduleOnce("later", 0, [](float) { FAIL(); });
    runFrame();
    EXPECT_TRUE(freed);
    // There are no frames while the app is in the background. `runPendingTasks` must then run the tasks, but
    // only on the thread that also runs the frames.
    Director::shared().runInNextStep([&] { freed = false; });
    std::thread([] { Director::shared().runPendingTasks(); }).join();
    EXPECT_TRUE(freed);
    Director::shared().runPendingTasks();
    EXPECT_FALSE(freed);
}

TEST_F(NodeTest, RequestsDuringAStepRunInTheNextStep) {
    auto node = addNode();
    int calls = 0;
    std::function<void(float)> again = [&](float) {
        ++calls;
        node->scheduleOnce("again", 0, again);
        node->runAction(createCallAction([&] { ++calls; }));
    };
    node->scheduleOnce("again", 0, again);
    runFrame();
    EXPECT_EQ(calls, 1);
    runFrame();
    EXPECT_EQ(calls, 3);
}

TEST_F(NodeTest, ContinuesAfterAnExceptionInAFrame) {
    auto node = addNode();
    int ticks = 0;
    node->scheduleOnce("fails", 0, [](float) { throw std::bad_alloc(); });
    EXPECT_THROW(runFrame(), std::bad_alloc);
    node->stopAllActions();
    node->schedule("ticks", 0, [&](float) { ++ticks; });
    node->unschedule("fails");
    runFrame();
    EXPECT_EQ(ticks, 1);
}

// A node may remove itself in any of its callbacks. The sanitizers detect accesses to deleted nodes.
TEST_F(NodeTest, MayRemoveItselfInItsCallbacks) {
    class Leaving : public LoggingNode {
    public:
        using LoggingNode::LoggingNode;
        void update(float) override { leave(); }
        void leave() {
            removeFromParent();
            log.push_back(name + " is out"); // the node still exists here
        }
    };
    auto add = [&](std::string name) {
        auto node = make<Leaving>(std::move(name), log);
        scene->addChild(node);
        node->runAction(delay(10));
        return node.get();
    };
    add("update")->scheduleFrameUpdates();
    Leaving* timer = add("timer");
    timer->schedule("x", 0.01f, [timer](float) { timer->leave(); });
    timer->schedule("y", 0.01f, [&](float) { log.push_back("never"); });
    Leaving* action = add("action");
    action->runAction(sequence({createCallAction([action] { action->leave(); }),
                                createCallAction([&] { log.push_back("follows"); }), delay(1),
                                createCallAction([&] { log.push_back("never"); })}));
    log.clear();
    runFrames(10, 0.1f);
    EXPECT_THAT(log,
                ElementsAre("update leaves", "update is out", "update dies", "timer leaves", "timer is out",
                            "timer dies", "action leaves", "action is out", "follows", "action dies"));
}

TEST_F(NodeTest, MayRemoveItsSiblings) {
    auto parent = addNode();
    for (int i = 0; i < 5; ++i) {
        auto node = make<Node>();
        node->runAction(repeatForever(createCallAction([p = parent.get()] { p->removeAllChildren(); })));
        node->schedule("x", 0, [](float) {});
        parent->addChild(node);
    }
    runFrames(3);
    EXPECT_TRUE(parent->getChildren().empty());
}

// --- Scenes

class LoggingScene : public Scene {
public:
    LoggingScene(std::string name, Log& log) { addChild(make<LoggingNode>(std::move(name), log)); }
};

TEST_F(NodeTest, OldSceneIsDeletedBeforeTheNextEnters) {
    auto& director = Director::shared();
    director.replaceScene(make<LoggingScene>("a", log));
    EXPECT_THAT(log, ElementsAre());
    runFrame();
    log.clear();
    // The scene is replaced from one of its own timers. If two new scenes are requested, only the second one
    // may enter.
    director.getRunningScene()->scheduleOnce("go", 0, [&](float) {
        director.replaceScene(make<LoggingScene>("never", log));
        director.replaceScene(make<LoggingScene>("b", log));
        log.push_back("asked");
    });
    runFrame();
    EXPECT_THAT(log, ElementsAre("never dies", "asked", "a leaves", "a dies", "b enters", "b is there"));
}

TEST_F(NodeTest, FirstStepOfASceneIsLimited) {
    auto slow = make<Scene>();
    slow->runAction(moveBy(1, {60, 0}));
    Director::shared().replaceScene(slow);
    runFrame(3);
    runFrame(3);
    EXPECT_NEAR(slow->getPosition().x, 1, 1e-3);
}

TEST_F(NodeTest, TransitionDelaysItsEndCallbacks) {
    auto& director = Director::shared();
    director.replaceScene(make<LoggingScene>("a", log), {Transition::SlideFromLeft, 0.4f});
    runFrame();
    EXPECT_TRUE(director.isInTransition());
    director.getRunningScene()->addChild(createLoggingNode("late"));
    runFrames(23);
    EXPECT_THAT(log, ElementsAre("a enters", "late enters"));
    runFrame(1 / 60.0f);
    EXPECT_FALSE(director.isInTransition());
    EXPECT_THAT(log, ElementsAre("a enters", "late enters", "a is there", "late is there"));

    log.clear();
    director.replaceScene(make<LoggingScene>("b", log), {Transition::SlideFromLeft, 0.4f});
    runFrame();
    director.replaceScene(make<LoggingScene>("c", log));
    runFrame();
    EXPECT_THAT(log, ElementsAre("a leaves", "late leaves", "a dies", "late dies", "b enters", "b leaves",
                                 "b dies", "c enters", "c is there"));
}

TEST_F(NodeTest, DesignAreaIsScaledToTheWindow) {
    auto& director = Director::shared();
    director.setWindowSize({2000, 1500});
    director.setDesignSize({1000, 500}, ResolutionPolicy::NoBorder);
    EXPECT_EQ(director.getScale(), 3);
    expectNear(director.getVisibleOrigin(), {166.667f, 0});
    expectNear(director.windowToView({0, 0}), {166.667f, 0});
    director.setDesignSize({1000, 500}, ResolutionPolicy::ShowAll);
    EXPECT_EQ(director.getViewPort(), Rect(0, 250, 2000, 1000));
    EXPECT_EQ(director.getVisibleSize(), Size(1000, 500));
    expectNear(director.windowToView({2000, 250}), {1000, 0});
    expectNear(director.convertToWorld({1000, 0}), {1000, 500});
}

} // namespace engine
