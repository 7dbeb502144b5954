#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"
#include "engine/scene/SpriteFrame.h"

namespace engine {

/// A picture that stretches to any content size without distorting its corners: the middle third of each side
/// gives way.
class NineSlice : public Node {
public:
    explicit NineSlice(Ptr<SpriteFrame> frame);
    // --- Null when there is no such picture
    static Ptr<NineSlice> fromFile(std::string_view path);
    static Ptr<NineSlice> fromFrameName(std::string_view name);

    void draw(Renderer& renderer, const Affine& toScreen) override;

private:
    Ptr<SpriteFrame> frame;
};

} // namespace engine
