#pragma once

#include "engine/Node.h"

#include <functional>

namespace pagemoor {

/// A straight line whose end may follow something that moves.
class CCColoredLine : public engine::Node {
public:
    /// `getShift` tells how far that has come from where it was; empty for an end that stays.
    static engine::Ptr<CCColoredLine> line(engine::Point start, engine::Point end, float width,
                                           engine::Color3 color,
                                           std::function<engine::Point()> getShift = {});

    void setWidth(float w) { width = w; }
    void draw(engine::Renderer& renderer, const engine::Affine& toScreen) override;

private:
    engine::Point start, end;
    float width = 1;
    std::function<engine::Point()> getShift;
};

} // namespace pagemoor
