#include "engine/scene/NineSlice.h"

#include "engine/draw/Program.h"
#include "engine/scene/SpriteFrameCache.h"

namespace engine {

namespace {

/// The positions of the four grid lines along one axis: as fractions of the image, and in node coordinates.
struct Lines {
    float inPicture[4] = {0, 1 / 3.0f, 2 / 3.0f, 1};
    float inNode[4];

    Lines(float pictureSide, float nodeSide) {
        float corner = std::min(pictureSide / 3, nodeSide / 2);
        inNode[0] = 0, inNode[1] = corner, inNode[2] = nodeSide - corner, inNode[3] = nodeSide;
    }
};

} // namespace

NineSlice::NineSlice(Ptr<SpriteFrame> frame) : frame(frame) {
    Node::setAnchorPoint({0.5f, 0.5f});
    if (frame) Node::setContentSize(frame->getOriginalSize());
}

Ptr<NineSlice> NineSlice::fromFile(std::string_view path) {
    auto frame = SpriteFrame::fromFile(path);
    return frame ? make<NineSlice>(frame) : nullptr;
}

Ptr<NineSlice> NineSlice::fromFrameName(std::string_view name) {
    auto frame = SpriteFrameCache::shared().find(name);
    return frame ? make<NineSlice>(frame) : nullptr;
}

void NineSlice::draw(Renderer& renderer, const Affine& toScreen) {
    if (!frame || getOpacity() == 0) return;
    Lines x(frame->getRect().size.width, getContentSize().width);
    Lines y(frame->getRect().size.height, getContentSize().height);
    auto texture = frame->getTextureCorners();
    Point across = texture[1] - texture[0], up = texture[2] - texture[0];
    Color4 color(getColor(), getOpacity());
    auto corner = [&](int column, int row) {
        Point onScreen = toScreen({x.inNode[column], y.inNode[row]});
        Point inTexture = texture[0] + across * x.inPicture[column] + up * y.inPicture[row];
        return Vertex{onScreen.x, onScreen.y, inTexture.x, inTexture.y, color};
    };
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            renderer.drawQuad({corner(column, row), corner(column + 1, row), corner(column, row + 1),
                               corner(column + 1, row + 1)},
                              frame->getTexture().get(), Blend::Premultiplied, getShaderProgram().get());
}

} // namespace engine
