#include "utility/OptBoundary.h"
#include "utility/Polygons.h"
#include "utility/Random.h"
#include "utility/Simplify.h"
#include "utility/Triangulation.h"

#include <cmath>
#include <functional>
#include <gmock/gmock.h>

using namespace kiv::math::edges;
using kiv::util::Random;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Points = std::vector<BasePoint>;

struct TestImage {
    int width, height;
    std::vector<std::uint8_t> pixels;

    /// `alphaAt` returns the alpha value of a pixel. Its arguments are x and y, with y up.
    TestImage(int width, int height, const std::function<int(int, int)>& alphaAt)
        : width(width), height(height), pixels(std::size_t(width * height * 4)) {
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                pixels[std::size_t(((height - 1 - y) * width + x) * 4 + 3)] = std::uint8_t(alphaAt(x, y));
    }
    OptBoundary findOutlines() const {
        OptBoundary boundary;
        boundary.createPoints(pixels.data(), width, height, true);
        return boundary;
    }
};

/// Returns an image of 200 x 200 pixels. Its pixels are opaque if their distance from the centre is between
/// `inner` and `outer`.
TestImage createRing(double inner, double outer) {
    return {200, 200, [=](int x, int y) {
                double d = std::hypot(x - 100, y - 100);
                return d >= inner && d < outer ? 255 : 0;
            }};
}

/// Divides the outlines into triangles, as the touch check does, and returns all triangles.
OptBoundary createTouchTriangles(const OptBoundary& outlines) {
    OptBoundary result;
    for (int i = 0; i < outlines.count(); ++i) {
        const Polyline& line = outlines.get(i);
        if (line.isHole()) continue;
        std::vector<Points> holes;
        for (int n : line.getNested())
            if (outlines.get(n).isHole()) holes.push_back(outlines.get(n).getPoints());
        for (const Triangle& t : triangulate(line.getPoints(), holes)) {
            EXPECT_GT(orientation(t[0], t[1], t[2]), 0);
            result.addPolyline(Polyline({t[0], t[1], t[2]}));
        }
    }
    return result;
}

std::int64_t getDoubleArea(const std::vector<Triangle>& triangles) {
    std::int64_t area = 0;
    for (const Triangle& t : triangles) area += orientation(t[0], t[1], t[2]);
    return area;
}

} // namespace

TEST(Outlines, OfAnImageWithoutAlphaAreItsBorder) {
    OptBoundary boundary;
    boundary.createPoints(nullptr, 30, 20, false);
    ASSERT_EQ(boundary.count(), 1);
    EXPECT_THAT(boundary.get(0).getPoints(),
                ElementsAre(BasePoint{0, 0}, BasePoint{29, 0}, BasePoint{29, 19}, BasePoint{0, 19}));
    EXPECT_FALSE(boundary.get(0).isHole());
}

TEST(Outlines, SurroundVisiblePixels) {
    EXPECT_EQ(TestImage(50, 50, [](int, int) { return 30; }).findOutlines().count(), 0);
    OptBoundary full = TestImage(50, 40, [](int, int) { return 31; }).findOutlines();
    ASSERT_EQ(full.count(), 1);
    EXPECT_THAT(full.get(0).getPoints(), testing::UnorderedElementsAre(BasePoint{0, 0}, BasePoint{49, 0},
                                                                       BasePoint{49, 39}, BasePoint{0, 39}));
    TestImage dot(50, 50, [](int x, int y) { return std::hypot(x - 20, y - 20) < 5 ? 255 : 0; });
    EXPECT_TRUE(createTouchTriangles(dot.findOutlines()).collides(20, 20));
    // A bar of n pixels has a border of 2 n + 2 pixels. Shapes with a border of up to 20 pixels are ignored.
    for (int n : {9, 10}) {
        TestImage bar(50, 50, [=](int x, int y) { return y == 20 && x >= 10 && x < 10 + n ? 255 : 0; });
        EXPECT_EQ(bar.findOutlines().count(), n == 10);
    }
}

TEST(Outlines, OfARingExcludeItsHole) {
    // The second ring is thinner than the tolerance with which outlines are simplified.
    for (double inner : {40.0, 85.0}) {
        OptBoundary outlines = createRing(inner, 90).findOutlines();
        ASSERT_EQ(outlines.count(), 2);
        int hole = outlines.get(0).isHole() ? 0 : 1;
        EXPECT_TRUE(outlines.get(hole).isHole());
        EXPECT_THAT(outlines.get(1 - hole).getNested(), ElementsAre(hole));
        OptBoundary triangles = createTouchTriangles(outlines);
        for (const OptBoundary* shape : {&outlines, &triangles}) {
            EXPECT_FALSE(shape->collides(100, 100));
            EXPECT_FALSE(shape->collides(5, 100));
            if (inner > 80) continue; // the simplified outline of the thin ring may miss some of its pixels
            for (double a = 0; a < 6.28; a += 0.5)
                EXPECT_TRUE(shape->collides(float(100 + 65 * cos(a)), float(100 + 65 * sin(a)))) << a;
        }
    }
}

TEST(Outlines, IncludeIslandsInsideHoles) {
    TestImage target(200, 200, [](int x, int y) {
        int d = std::max(std::abs(x - 100), std::abs(y - 100));
        return d < 20 || (d >= 50 && d < 90) ? 255 : 0;
    });
    OptBoundary triangles = createTouchTriangles(target.findOutlines());
    EXPECT_TRUE(triangles.collides(100, 100));
    EXPECT_FALSE(triangles.collides(100, 135));
    EXPECT_TRUE(triangles.collides(100, 170));
}

TEST(Outlines, OfIrregularImagesMatchTheirTriangles) {
    Random::seed(3);
    for (int round = 0; round < 25; ++round) {
        // The image consists of random circles and gaps. Some are single pixels that touch only at their
        // corners.
        std::vector<std::array<int, 4>> blobs;
        for (int i = 0; i < 40; ++i)
            blobs.push_back({Random::nextIntegerBelow(150), Random::nextIntegerBelow(150),
                             1 + Random::nextIntegerBelow(25), Random::nextIntegerBelow(2)});
        TestImage picture(150, 150, [&](int x, int y) {
            int alpha = 0;
            for (auto& [bx, by, radius, seen] : blobs)
                if (std::hypot(x - bx, y - by) < radius) alpha = seen * 255;
            return Random::nextIntegerBelow(20) ? alpha : 255 - alpha;
        });
        OptBoundary outlines = picture.findOutlines();
        OptBoundary triangles = createTouchTriangles(outlines);
        // The triangles must cover exactly the area inside the outlines.
        int different = 0;
        for (int y = 0; y < 150; ++y)
            for (int x = 0; x < 150; ++x)
                different += outlines.collides(float(x), float(y)) != triangles.collides(float(x), float(y));
        EXPECT_EQ(different, 0) << round;
    }
}

TEST(Lines, LosePointsInsideStraightParts) {
    Points frame;
    for (int i = 0; i < 10; ++i) frame.push_back({i, 0});
    for (int i = 0; i < 10; ++i) frame.push_back({10, i});
    for (int i = 10; i > 0; --i) frame.push_back({i, 10});
    for (int i = 10; i > 0; --i) frame.push_back({0, i});
    EXPECT_THAT(reducePointsInLine(frame),
                ElementsAre(BasePoint{0, 0}, BasePoint{10, 0}, BasePoint{10, 10}, BasePoint{0, 10}));
    EXPECT_TRUE(doSegmentIntersect({0, 0}, {5, 5}, {5, 5}, {9, 0}));
    EXPECT_FALSE(doSegmentIntersect({0, 0}, {5, 5}, {1, 1}, {9, 9}));
    EXPECT_FALSE(Polyline().isPointInPolygon({0, 0}));
}

TEST(Lines, AreMergedAndSurroundedByTheirConvexHull) {
    OptBoundary areas;
    areas.addPolyline(Polyline({{0, 0}, {10, 0}, {10, 10}, {0, 10}}));
    areas.addPolyline(Polyline({{2, 2}, {4, 2}, {4, 4}, {2, 4}})); // a hole, which `reducePolylines` fills
    areas.addPolyline(Polyline({{10, 0}, {20, 0}, {20, 10}, {10, 10}}));
    areas.reducePolylines();
    ASSERT_EQ(areas.count(), 1);
    EXPECT_TRUE(areas.collides(15, 5) && areas.collides(3, 3));

    Points star{{5, 9}, {4, 5}, {0, 4}, {4, 3}, {5, 0}, {6, 3}, {10, 4}, {6, 5}};
    EXPECT_FALSE(isConvex(star));
    EXPECT_TRUE(isCounterClockwise(star));
    Points hull = convexHull(star);
    EXPECT_THAT(hull, ElementsAre(BasePoint{0, 4}, BasePoint{5, 0}, BasePoint{10, 4}, BasePoint{5, 9},
                                  BasePoint{0, 4}));
    hull.pop_back();
    EXPECT_TRUE(isConvex(hull));
    EXPECT_EQ(getSquaredDistanceToLine({0, 0}, {10, 0}, {20, 3}), 9);
    const std::uint8_t faint[2 * 2 * 4] = {0, 0, 0, 0, 0, 0, 0, 1};
    EXPECT_THAT(addEdge(faint, 2, 2, true), ElementsAre(BasePoint{0, 1}, BasePoint{1, 1}, BasePoint{1, 0}));
}

TEST(Triangles, CoverAnOutlineWithoutItsHoles) {
    Points square{{0, 0}, {100, 0}, {100, 100}, {0, 100}}, gap{{20, 20}, {40, 20}, {40, 40}, {20, 40}};
    EXPECT_EQ(triangulate(square).size(), 2u);
    EXPECT_EQ(getDoubleArea(triangulate(square, {gap})), 2 * (10000 - 400));
    // A hole inside another hole does not become solid again, and a hole that crosses the outline is ignored.
    EXPECT_EQ(getDoubleArea(triangulate(square, {gap, {{25, 25}, {30, 25}, {30, 30}}})), 2 * (10000 - 400));
    EXPECT_EQ(getDoubleArea(triangulate(square, {gap, {{90, 50}, {110, 50}, {110, 60}}})), 2 * (10000 - 400));
}

TEST(Triangles, AreNotCreatedForInvalidOutlines) {
    Points bad[] = {
        {},
        {{0, 0}, {10, 0}},
        {{0, 0}, {10, 0}, {5, 0}},
        {{7, 7}, {7, 7}, {7, 7}},
        {{0, 0}, {10, 10}, {10, 0}, {0, 10}},
        {{0, 0}, {2000000000, 0}, {0, 2000000000}, {-2000000000, -2000000000}},
    };
    for (const Points& outline : bad) EXPECT_THAT(triangulate(outline), IsEmpty());
    // An outline that only touches itself, in a point or along a line, is valid.
    EXPECT_EQ(getDoubleArea(triangulate({{0, 0}, {10, 0}, {5, 5}, {10, 10}, {0, 10}, {5, 5}})), 100);
    EXPECT_EQ(getDoubleArea(triangulate({{0, 0}, {10, 0}, {20, 0}, {10, 0}, {10, 10}, {0, 10}})), 200);
}

TEST(Triangles, AreValidForRandomOutlines) {
    Random::seed(5);
    for (int round = 0; round < 20000; ++round) {
        int size = 2 + Random::nextIntegerBelow(12);
        auto line = [&] {
            Points points;
            for (int i = Random::nextIntegerBelow(12); i >= 0; --i)
                points.push_back({Random::nextIntegerBelow(size), Random::nextIntegerBelow(size)});
            return points;
        };
        for (const Triangle& t : triangulate(line(), {line(), line()}))
            ASSERT_GT(orientation(t[0], t[1], t[2]), 0);
    }
}
