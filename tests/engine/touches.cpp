#include "SceneTest.h"

#include <gmock/gmock.h>

namespace engine {

using testing::ElementsAre;
using Phase = TouchDispatcher::Phase;
using Log = std::vector<std::string>;

struct TouchRecorder : Node, TargetedTouchDelegate {
    TouchRecorder(std::string name, Log& log, bool claims = true)
        : name(std::move(name)), log(log), claims(claims) {}

    kiv::util::IPtr* getTouchOwner() override { return this; }
    bool touchBegan(const Touch& t) override { return recordEvent("began", t), claims; }
    void touchMoved(const Touch& t) override { recordEvent("moved", t); }
    void touchEnded(const Touch& t) override { recordEvent("ended", t); }
    void touchCancelled(const Touch& t) override { recordEvent("cancelled", t); }
    void recordEvent(std::string what, const Touch& t) {
        auto then = std::exchange(onNextEvent, nullptr);
        if (then) then();
        log.push_back(name + " " + what + " " + std::to_string(t.id));
    }

    std::string name;
    Log& log;
    bool claims;
    std::function<void()> onNextEvent;
};

struct UnclaimedTouchRecorder : Node, StandardTouchDelegate {
    UnclaimedTouchRecorder(std::string name, Log& log) : name(std::move(name)), log(log) {}
    kiv::util::IPtr* getTouchOwner() override { return this; }
    void touchesBegan(const std::vector<Touch>& t) override { recordEvent("began", t); }
    void touchesMoved(const std::vector<Touch>& t) override { recordEvent("moved", t); }
    void touchesEnded(const std::vector<Touch>& t) override { recordEvent("ended", t); }
    void recordEvent(std::string what, const std::vector<Touch>& touches) {
        for (auto& t : touches) what += " " + std::to_string(t.id);
        log.push_back(name + " " + what);
    }
    std::string name;
    Log& log;
};

class TouchTest : public SceneTest {
protected:
    TouchDispatcher& dispatcher = TouchDispatcher::shared();
    Ptr<TouchRecorder> addDelegate(std::string name, int priority, bool claims = true) {
        auto toucher = make<TouchRecorder>(std::move(name), log, claims);
        dispatcher.addTargetedDelegate(*toucher, priority);
        scene->addChild(toucher);
        return toucher;
    }
    Log dispatch(Phase phase, std::vector<std::pair<int, Point>> fingers) {
        dispatcher.dispatch(phase, fingers);
        return std::exchange(log, {});
    }
};

TEST_F(TouchTest, IsSentByPriorityAndStaysWithItsClaimer) {
    auto below = addDelegate("below", 0), top = addDelegate("top", -4), deaf = addDelegate("deaf", -6, false),
         equal = addDelegate("equal", -4);
    auto page = make<UnclaimedTouchRecorder>("page", log), zoom = make<UnclaimedTouchRecorder>("zoom", log);
    dispatcher.addStandardDelegate(*page);
    dispatcher.addStandardDelegate(*zoom, 0, TouchDispatcher::ReceivedTouches::All);

    EXPECT_THAT(dispatch(Phase::Began, {{1, {}}}),
                ElementsAre("deaf began 1", "top began 1", "zoom began 1"));
    top->claims = equal->claims = below->claims = false;
    EXPECT_THAT(dispatch(Phase::Began, {{2, {}}}),
                ElementsAre("deaf began 2", "top began 2", "equal began 2", "below began 2", "page began 2",
                            "zoom began 2"));
    EXPECT_THAT(dispatch(Phase::Moved, {{1, {}}, {2, {}}, {9, {}}}),
                ElementsAre("top moved 1", "page moved 2", "zoom moved 1 2"));
    EXPECT_THAT(dispatch(Phase::Ended, {{1, {}}}), ElementsAre("top ended 1", "zoom ended 1"));
    EXPECT_THAT(dispatch(Phase::Moved, {{1, {}}}), ElementsAre());

    top->claims = true;
    dispatch(Phase::Began, {{4, {}}});
    dispatcher.cancelClaimedTouches();
    EXPECT_THAT(dispatch(Phase::Ended, {{4, {}}}), ElementsAre("top cancelled 4", "zoom ended 4"));

    dispatcher.setPriority(*below, -8);
    EXPECT_EQ(dispatcher.getPriority(*below), -8);
    EXPECT_EQ(dispatch(Phase::Began, {{3, {}}})[0], "below began 3");
}

TEST_F(TouchTest, HasACurrentAndAPreviousLocation) {
    struct Finger : TouchRecorder {
        using TouchRecorder::TouchRecorder;
        void touchMoved(const Touch& t) override { last = t; }
        Touch last;
    };
    auto finger = make<Finger>("finger", log);
    dispatcher.addTargetedDelegate(*finger, 0);
    dispatch(Phase::Began, {{1, {10, 20}}});
    dispatch(Phase::Moved, {{1, {30, 40}}});
    EXPECT_EQ(finger->last.previousLocationInView, Point(10, 20));
    EXPECT_EQ(finger->last.getLocation(), Point(30, 460));
}

/// The finger that has moved furthest is reported first. Otherwise a canvas would follow a resting hand.
TEST_F(TouchTest, LongestMovementOfSeveralFingersIsFirst) {
    addDelegate("canvas", 0);
    auto page = make<UnclaimedTouchRecorder>("page", log);
    dispatcher.addStandardDelegate(*page, 0, TouchDispatcher::ReceivedTouches::All);
    dispatch(Phase::Began, {{1, {100, 100}}, {2, {200, 100}}});
    EXPECT_THAT(dispatch(Phase::Moved, {{1, {130, 100}}, {2, {250, 100}}}),
                ElementsAre("canvas moved 2", "canvas moved 1", "page moved 1 2"));
}

TEST_F(TouchTest, DelegatesCanBeAddedAndRemovedDuringATouch) {
    auto first = addDelegate("first", 0, false), second = addDelegate("second", 1, false),
         third = addDelegate("third", 2);
    Ptr<TouchRecorder> late;
    first->onNextEvent = [&] {
        second->removeFromParent();
        dispatcher.removeDelegate(*second);
        late = addDelegate("late", 1);
    };
    EXPECT_THAT(dispatch(Phase::Began, {{1, {}}}), ElementsAre("first began 1", "third began 1"));
    // The delegate removes itself from the scene and the dispatcher during its own event.
    third->onNextEvent = [&, node = third.get()] {
        node->removeFromParent();
        dispatcher.removeAllDelegates();
    };
    third = nullptr;
    EXPECT_THAT(dispatch(Phase::Moved, {{1, {}}}), ElementsAre("third moved 1"));
    EXPECT_THAT(dispatch(Phase::Ended, {{1, {}}}), ElementsAre());
    EXPECT_FALSE(dispatcher.hasDelegate(*late));
}

TEST_F(TouchTest, SceneCanBeReplacedDuringATouch) {
    addDelegate("old", 0)->onNextEvent = [] {
        Director::shared().replaceScene(make<Scene>(), {Transition::SlideFromRight});
    };
    scene = nullptr;
    dispatch(Phase::Began, {{1, {}}});
    runFrame();
    EXPECT_THAT(dispatch(Phase::Ended, {{1, {}}}), ElementsAre());
    scene = Director::shared().getRunningScene();
    addDelegate("new", 0);
    EXPECT_THAT(dispatch(Phase::Began, {{2, {}}}), ElementsAre())
        << "new touches must be ignored during a transition";
    runFrames(30);
    EXPECT_THAT(dispatch(Phase::Began, {{2, {}}}), ElementsAre("new began 2"));
    // The window system may fail to report the end of a touch. A new touch with the same id must then cancel
    // the old one.
    EXPECT_THAT(dispatch(Phase::Began, {{2, {}}}), ElementsAre("new cancelled 2", "new began 2"));
}

/// Many children tap twice. The second tap must not press a button on a page that they have not seen yet.
TEST_F(TouchTest, SecondTapOfADoubleTapIsIgnoredInANewScene) {
    const struct {
        int frames; ///< between the change of the scene and the second tap
        Point place;
        bool isIgnored;
    } cases[] = {
        {0, {500, 200}, true}, {17, {530, 200}, true}, {17, {550, 200}, false}, {18, {500, 200}, false}};
    for (const auto& [frames, place, isIgnored] : cases) {
        dispatch(Phase::Began, {{1, {500, 200}}});
        dispatch(Phase::Ended, {{1, {500, 200}}});
        Director::shared().replaceScene(scene = make<Scene>());
        runFrame();
        auto button = addDelegate("button", 0);
        runFrames(frames);
        EXPECT_EQ(dispatch(Phase::Began, {{1, place}}).empty(), isIgnored) << frames << " " << place.x;
        dispatch(Phase::Ended, {{1, place}});
        EXPECT_EQ(dispatch(Phase::Began, {{1, place}}).empty(), isIgnored) << "a further tap at once";
        dispatch(Phase::Ended, {{1, place}});
        runFrames(18);
        dispatcher.removeAllDelegates();
    }
}

TEST_F(TouchTest, SecondTapIsIgnoredIfTheSceneChangesDuringTheFirstTap) {
    dispatch(Phase::Began, {{1, {100, 100}}});
    dispatch(Phase::Ended, {{1, {100, 100}}});
    runFrames(2);
    dispatch(Phase::Began, {{1, {500, 200}}});
    Director::shared().replaceScene(scene = make<Scene>());
    runFrame();
    auto button = addDelegate("button", 0);
    dispatch(Phase::Ended, {{1, {500, 200}}});
    EXPECT_THAT(dispatch(Phase::Began, {{1, {500, 200}}}), ElementsAre());
}

/// While one reader taps twice, another reader must be able to tap as quickly as usual.
TEST_F(TouchTest, SecondTapIsIgnoredOnlyAtThePositionOfTheFirstTap) {
    const Point first{500, 200}, other{100, 100};
    auto button = addDelegate("button", 0);
    for (Phase reaction : {Phase::Began, Phase::Ended}) {
        dispatch(Phase::Began, {{2, other}});
        for (Phase phase : {Phase::Began, Phase::Ended}) {
            if (phase == reaction) button->onNextEvent = [&] { dispatcher.ignoreSecondTap(); };
            dispatch(phase, {{1, first}});
        }
        dispatch(Phase::Ended, {{2, other}});
        EXPECT_THAT(dispatch(Phase::Began, {{1, first}}), ElementsAre());
        EXPECT_THAT(dispatch(Phase::Began, {{2, other}}), ElementsAre("button began 2"));
        dispatch(Phase::Ended, {{2, other}});
    }
}

/// The window shows black borders of 250 points to the left and to the right of the scene.
TEST_F(TouchTest, StaysInsideTheVisibleArea) {
    struct DraggedNode : TouchRecorder {
        using TouchRecorder::TouchRecorder;
        void touchMoved(const Touch& t) override { setPosition(t.getLocation()); }
    };
    Director::shared().setDesignSize({500, 500}, ResolutionPolicy::ShowAll);
    auto item = make<DraggedNode>("item", log);
    dispatcher.addTargetedDelegate(*item, 0);
    EXPECT_THAT(dispatch(Phase::Began, {{1, {-100, 200}}}), ElementsAre()) << "a hand holds the device there";
    dispatch(Phase::Began, {{2, {400, 200}}});
    dispatch(Phase::Moved, {{2, {700, 600}}});
    EXPECT_EQ(item->getPosition(), Point(500, 0));

    dispatcher.setAcceptingAllTouches(true);
    EXPECT_THAT(dispatch(Phase::Began, {{3, {-100, 200}}}), ElementsAre("item began 3"));
    dispatch(Phase::Moved, {{2, {700, 600}}});
    EXPECT_EQ(item->getPosition(), Point(700, -100));
    dispatcher.setAcceptingAllTouches(false);
}

} // namespace engine
