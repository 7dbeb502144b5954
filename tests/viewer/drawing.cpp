#include "DTO/action/DTOActionMoveBy.h"
#include "DTO/item/DTOShapeBoundingBox.h"
#include "DTO/item/DTOTouchableArea.h"
#include "Viewer/game/ConnectDots.h"
#include "Viewer/item/InteractivityDelegate.h"
#include "Viewer/plain/Sprite.h"
#include "engine/picture/Image.h"
#include "tests/engine/TestWindow.h"
#include "tests/viewer/PageTest.h"

using namespace pagemoor;

namespace {

constexpr Color4 paint{10, 20, 30}, red{255, 0, 0};

/// A fixture with an image to draw on, and an item that records the actions of the drawing behaviour. Each
/// action moves this item by a different offset.
class Drawing : public PageTest {
protected:
    const std::string file = (data / "package/picture.png").string();

    Drawing() {
        engine::getTestWindow();
        engine::Image::fromPixels(280, 400, std::vector<std::uint8_t>(280 * 400 * 4, 200))->save(file);
    }
    void show(const Ptr<DTOPaint>& brush) {
        auto marker = make<DTOTouchableArea>();
        setIdPositionAndSize(*marker, "marker", {500, 500}, {10, 10});
        for (auto [id, x, y] : {std::tuple("right", 1, 0), {"wrong", 0, 1}, {"all", 100, 0}}) {
            auto action = make<DTOActionMoveBy>();
            action->setId(id);
            action->setMoveByX(x);
            action->setMoveByY(y);
            marker->addToDtoActionList(action);
        }
        auto picture = make<DTOSprite>();
        picture->setId("picture");
        picture->setImagePath(file);
        picture->setHasMutableTexture(true);
        picture->setAnchorX(0);
        picture->setAnchorY(0);
        picture->setDtoShape(make<DTOShapeBoundingBox>());
        brush->setPaintColor(paint);
        picture->setDtoTouchMove(brush);
        items = {marker, picture};
        showPage();
        texture = dynamic_cast<Sprite*>(findPageItem("picture"))->getMutableTexture();
        before = texture->getPixels();
    }
    Color4 getPixel(int x, int y) const { return texture->getPixel(x, 400 - y); }
    Point getRecordedActions() const { return getItemPosition("marker") - Point{500, 500}; }
    void draw(const std::vector<Point>& way) {
        press(way.front());
        for (std::size_t i = 1; i < way.size(); ++i) move(way[i - 1], way[i]);
    }
    template <class Behaviour>
    Behaviour& getTouchBehaviour() {
        return dynamic_cast<Behaviour&>(
            *findPageItem("picture")->getInteractivityDelegate()->getOnTouchMove());
    }

    Ptr<engine::MutableTexture> texture;
    std::vector<Color4> before;
};

/// Returns a game with the dots a, b and c. The reader must connect a with b, and b with c.
Ptr<DTOConnectDots> createGameWithThreeDots() {
    auto game = make<DTOConnectDots>();
    struct {
        const char* id;
        int x, y;
        Strings links;
    } const dots[] = {{"a", 50, 100, {"b", "gone"}}, {"b", 200, 100, {"a", "c"}}, {"c", 200, 300, {"b"}}};
    for (const auto& [id, x, y, links] : dots) {
        auto dot = make<DTODot>();
        dot->setId(id);
        dot->setPositionX(x);
        dot->setPositionY(y);
        dot->setCircleRadius(20);
        dot->setConnectDotsId(links);
        game->addToDotList(dot);
    }
    game->setRadius(5);
    game->setWrongPaintColor(red);
    game->setActionOnDotConnected("right");
    game->setActionOnConnectionIsWrong("wrong");
    game->setActionOnFinishGame("all");
    return game;
}

} // namespace

TEST_F(Drawing, RunsAnActionWhenEnoughPixelsArePainted) {
    auto brush = make<DTOPaint>();
    brush->setPixelsToTriggerAction(1000); // each position of the brush counts as 675 pixels
    brush->setActionOnColor("right");
    brush->setPaintAllAfterFinished(true);
    show(brush);

    press({100, 100});
    for (int y = -30; y <= 30; ++y)
        for (int x = -30; x <= 30; ++x) ASSERT_EQ(getPixel(100 + x, 100 + y), paint) << x << ' ' << y;
    EXPECT_NE(getPixel(150, 100), paint);
    EXPECT_EQ(getRecordedActions(), Point());
    move({100, 100}, {101, 100});
    runFrames(2);
    EXPECT_EQ(getRecordedActions(), Point(1, 0));
    EXPECT_EQ(getPixel(279, 1), paint);
}

TEST_F(Drawing, FollowsAFingerAroundACorner) {
    auto brush = make<DTOPaint>();
    brush->setRadius(5);
    show(brush);
    draw({{50, 50}, {50, 350}, {250, 350}});
    EXPECT_EQ(getPixel(150, 350), paint);
    EXPECT_NE(getPixel(150, 200), paint) << "the start of the line must not be connected to its end";
}

/// A hand that rests on the picture must not prevent another finger from painting.
TEST_F(Drawing, FollowsANewFingerUntilTheFirstOneMoves) {
    auto brush = make<DTOPaint>();
    brush->setRadius(5);
    show(brush);
    press({20, 20});
    for (int finger : {1, 2}) {
        const float y = 100 * float(finger);
        press({50, y}, finger);
        touch(Phase::Moved, {150, y}, finger);
        EXPECT_EQ(getPixel(100, int(y)) == paint, finger == 1) << finger;
    }
}

TEST_F(Drawing, SupportsAnExtremelyLargeBrush) {
    auto brush = make<DTOPaint>();
    brush->setRadius(1e30f);
    brush->setPixelsToTriggerAction(1000);
    brush->setActionOnColor("right");
    show(brush);
    press({100, 100});
    EXPECT_EQ(getPixel(279, 1), paint);
    move({100, 100}, {101, 100});
    runFrames(2);
    EXPECT_EQ(getRecordedActions(), Point(1, 0));
}

TEST_F(Drawing, HasSeveralBrushes) {
    auto brush = make<DTOPaint>();
    brush->setRadius(10);
    brush->setPaintCircleEnabled(false);
    show(brush);
    auto& painter = getTouchBehaviour<Paint>();
    auto count = [&] { return std::ranges::count(texture->getPixels(), paint); };

    painter.paintAtPoint({100, 100});
    EXPECT_EQ(count(), 11 * 11 - 4);
    texture->fill(red);
    painter.paintVector({20, 20}, {0, 1}, -5, 5);
    EXPECT_EQ(count(), 11);
    texture->fill(red);
    painter.paintFilledCircle({100, 100}, 5);
    EXPECT_EQ(texture->getPixel(105, 100), paint);
    EXPECT_EQ(texture->getPixel(103, 100), red);
    texture->fill(red);
    painter.movedEraserButton({50, 0}, {10, 0}, 1000);
    EXPECT_EQ(count(), 41 * 400);
}

TEST_F(Drawing, ConnectsOnlyCorrectDots) {
    struct {
        const char* name;
        std::vector<Point> way;
        Point marks;
        std::function<void(DTOConnectDots&)> change = [](auto&) {};
    } const cases[] = {
        {"there", {{50, 100}, {200, 100}}, {1, 0}},
        {"back, in one step past the dot", {{200, 100}, {10, 100}}, {1, 0}},
        {"all", {{50, 100}, {200, 100}, {200, 110}, {200, 300}}, {101, 0}},
        {"not these", {{50, 100}, {200, 300}}, {0, 1}},
        {"from nowhere", {{120, 100}, {200, 100}}, {0, 0}},
        {"not straight", {{50, 100}, {125, 190}, {200, 100}}, {0, 0}},
        {"need not be straight",
         {{50, 100}, {125, 190}, {200, 100}},
         {1, 0},
         [](auto& game) { game.setConditionToConnect(ConnectDots::AnyLine); }},
        {"not yet", {{200, 100}, {200, 300}}, {0, 1}, [](auto& game) { game.setSequential(true); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        auto game = createGameWithThreeDots();
        c.change(*game);
        show(game);
        draw(c.way);
        release(c.way.back());
        runFrames(2);
        EXPECT_EQ(getRecordedActions(), c.marks);
        EXPECT_EQ(texture->getPixels() != before, c.marks.x > 0) << "only correct lines may remain visible";
    }
}

TEST_F(Drawing, RemovesWrongLinesAfterAMoment) {
    show(createGameWithThreeDots());
    draw({{50, 100}, {200, 300}});
    EXPECT_EQ(getPixel(125, 200), red);
    // The second line is correct. It crosses the wrong line, and must remain visible when the wrong line is
    // removed.
    move({200, 300}, {200, 100});
    runFrames(55);
    EXPECT_EQ(getPixel(125, 200), before[std::size_t(200 * 280 + 125)]);
    EXPECT_EQ(getPixel(200, 200), paint);
    // A pinch cancels the touch. The unfinished line is removed.
    move({200, 100}, {120, 100});
    EXPECT_EQ(getPixel(150, 100), paint);
    touch(Phase::Cancelled, {120, 100});
    EXPECT_EQ(getPixel(150, 100), before[std::size_t(300 * 280 + 150)]);
    EXPECT_EQ(getPixel(200, 200), paint);
}
