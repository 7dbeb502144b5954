#pragma once

#include "DTO/motion/DTOPaint.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/picture/MutableTexture.h"

namespace pagemoor {

/// In a texture: columns from the left, rows from the top.
struct PMPixel {
    int x = 0, y = 0;
};

/// The finger is a brush on the item, a sprite with a mutable texture. Enough paint starts an action. What
/// was painted shows in the same frame.
class Paint : public OnTouchMove {
public:
    Paint(PageItem& owner, const Ptr<DTOPaint>& description);

    /// One brush at a point of the item's node space.
    void paintAtPoint(Point point);
    virtual void paintAtTouch(const engine::Touch& touch);
    /// Paints the band that an eraser of this height went over, in the space that the item lies in.
    void movedEraserButton(Point from, Point to, float height);

    // --- Brushes
    /// Rings so far apart, up to the radius. Rings of one pixel leave no gaps.
    virtual void paintFilledCircle(PMPixel centre, float step);
    /// One ring, a pixel wide.
    virtual void paintOptimizedCircle(PMPixel centre, float ring);
    /// To the right of the corner and below it, with corners cut off.
    virtual void paintRectAt(PMPixel corner);
    /// Rays from some distance of the centre to the radius, so many radians apart.
    virtual void paintCircleAt(PMPixel centre, float angleStep, int from);
    /// Single pixels in steps of `direction`, y up.
    virtual void paintVector(PMPixel origin, Point direction, int from, int to);

    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch&) override { onTouchLost(); }
    void onTouchPressed() override {}
    void update(float dt) override;
    bool keepsDrags() const override { return true; }

protected:
    /// False, with a message the first time, when there is nothing to paint on.
    virtual bool assureTextureIsAssigned();
    /// All brushes but single rays paint through this one.
    virtual void paintRow(int y, int first, int last);
    Point inItem(const engine::Touch& touch) const { return owner.convertToNodeSpace(touch.getLocation()); }
    PMPixel pixelAt(Point inItem) const;
    void paintBrush(Point inItem);
    /// Where the brush comes down for a stroke, so close together that no gap is seen.
    std::vector<Point> brushesBetween(Point from, Point to) const;
    /// Runs the action once there is enough paint. Answers whether that painted everything.
    bool checkPaintedPixels();

    Ptr<engine::MutableTexture> texture; ///< null until the first touch
    Color4 paintColor;
    float radius;
    Point last; ///< of the finger, in the item's node space: the page may go on under it

private:
    void paintBetween(PMPixel centre, float inner, float outer);

    Ptr<DTOPaint> description;
    std::int64_t paintedPixels = 0;
    int pixelsToTriggerAction;
    bool textureMissing = false;
};

} // namespace pagemoor
