#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"
#include "engine/scene/SpriteFrame.h"

namespace engine {

/// An image that can be stretched without distorting its corners. Only the middle third of its width and
/// height is stretched.
class NineSlice : public Node {
public:
    explicit NineSlice(Ptr<SpriteFrame> frame);
    // --- Return null if the image does not exist
    static Ptr<NineSlice> fromFile(std::string_view path);
    static Ptr<NineSlice> fromFrameName(std::string_view name);

    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    Ptr<SpriteFrame> frame;
};

} // namespace engine
