#pragma once

#include "engine/draw/Renderer.h"
#include "engine/picture/Image.h"
#include "engine/scene/Node.h"
#include "tests/engine/TestWindow.h"
#include "tests/utility/CapturedLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace kiv::math {
inline void PrintTo(const Color4& c, std::ostream* out) {
    *out << int(c.r) << "," << int(c.g) << "," << int(c.b) << "," << int(c.a);
}
} // namespace kiv::math

namespace engine {

/// A fixture that draws single nodes in a frame of 100 x 50 points, and provides a folder for files.
class DrawingTest : public testing::Test {
protected:
    static constexpr Size size{100, 50};
    static constexpr Color4 red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white{255, 255, 255},
        black{0, 0, 0};

    DrawingTest() { getTestWindow(), std::filesystem::create_directories(folder); }
    ~DrawingTest() override { std::filesystem::remove_all(folder); }

    /// Draws a node on a black background and stores the image in `lastFrame`.
    void draw(Node& node) {
        auto& renderer = Renderer::shared();
        renderer.beginFrame({size, {{}, size}, size});
        node.drawWithChildren(renderer, {});
        renderer.endFrame();
        lastFrame = renderer.capture();
    }
    /// Returns the colour of a pixel. The origin is the lower left corner.
    Color4 getDrawnPixel(int x, int y) const { return lastFrame->getPixel(x, int(size.height) - 1 - y); }

    std::string createFile(const std::string& name, std::string_view bytes) const {
        std::ofstream(folder + name, std::ios::binary) << bytes;
        return folder + name;
    }

    /// Returns an image of four squares with a width of `side` pixels: red and green above blue and white.
    static Ptr<Image> createFourColorImage(int side) {
        std::vector<std::uint8_t> pixels;
        for (int y = 0; y < 2 * side; ++y)
            for (int x = 0; x < 2 * side; ++x) {
                Color4 c = y < side ? (x < side ? red : green) : (x < side ? blue : white);
                for (auto channel : {c.r, c.g, c.b, c.a}) pixels.push_back(channel);
            }
        return Image::fromPixels(2 * side, 2 * side, std::move(pixels));
    }

    const std::string folder = testing::TempDir() + "pagemoor_drawing/";
    Ptr<Image> lastFrame;
};

} // namespace engine
