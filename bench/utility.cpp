#include "utility/OptBoundary.h"
#include "utility/Triangulation.h"

#include <benchmark/benchmark.h>
#include <cmath>

using namespace kiv::math::edges;

namespace {

/// Returns the image of a flower with a wavy hole. The shape is the same for every size.
std::vector<std::uint8_t> createFlowerImage(int side) {
    std::vector<std::uint8_t> pixels(std::size_t(side) * std::size_t(side) * 4);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            double dx = 2.0 * x / side - 1, dy = 2.0 * y / side - 1;
            double distance = std::hypot(dx, dy), angle = std::atan2(dy, dx);
            bool seen =
                distance < 0.8 + 0.15 * std::sin(12 * angle) && distance > 0.3 + 0.1 * std::sin(7 * angle);
            pixels[std::size_t(y * side + x) * 4 + 3] = seen ? 255 : 0;
        }
    return pixels;
}

} // namespace

/// Measures how long it takes to find the touch outline of an image. For an image of twice the width and
/// height, this should take two to four times as long.
static void findTouchOutline(benchmark::State& state) {
    int side = int(state.range(0));
    std::vector<std::uint8_t> pixels = createFlowerImage(side);
    std::size_t triangles = 0;
    for (auto _ : state) {
        OptBoundary outlines;
        outlines.createPoints(pixels.data(), side, side, true);
        triangles = triangulate(outlines.get(0).getPoints(), {outlines.get(1).getPoints()}).size();
    }
    state.counters["triangles"] = double(triangles);
}
BENCHMARK(findTouchOutline)->RangeMultiplier(2)->Range(256, 2048)->Unit(benchmark::kMillisecond);
