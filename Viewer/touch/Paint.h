#pragma once

#include "DTO/motion/DTOPaint.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/picture/MutableTexture.h"

namespace pagemoor {

/// A pixel of a texture. `x` counts from the left, and `y` from the top.
struct PMPixel {
    int x = 0, y = 0;
};

/// Lets the reader paint on the item with a finger. The item must be a sprite with a mutable texture. An
/// action runs when enough pixels are painted.
class Paint : public OnTouchMove {
public:
    Paint(PageItem& owner, const Ptr<DTOPaint>& record);

    /// Paints with the brush at a point in the coordinates of the item.
    void paintAtPoint(Point point);
    virtual void paintAtTouch(const engine::Touch& touch);
    /// Paints the area between the x coordinates of two points. The area begins at the upper edge of the item
    /// and is `height` pixels high. Called when the reader drags an eraser. The points are in the coordinates
    /// of the item's parent.
    void movedEraserButton(Point from, Point to, float height);

    // --- Brushes
    /// Paints a circle with the radius of the brush. The circle consists of rings with the distance `step`.
    /// If `step` is 1 or less, there are no gaps between the rings.
    virtual void paintFilledCircle(PMPixel centre, float step);
    /// Paints one ring with the radius `ringRadius` and the width of one pixel.
    virtual void paintOptimizedCircle(PMPixel centre, float ringRadius);
    /// Paints a square whose upper left corner is `corner`. The four corner pixels are left out.
    virtual void paintRectAt(PMPixel corner);
    /// Paints rays that begin at the distance `from` and end at the radius of the brush. `angleStep` is the
    /// angle between two rays, in radians.
    virtual void paintCircleAt(PMPixel centre, float angleStep, int from);
    /// Paints the pixels on a line from `origin` in the given direction. The line begins at the distance
    /// `from`, and ends at the distance `to`. The y coordinate of `direction` points up.
    virtual void paintVector(PMPixel origin, Point direction, int from, int to);

    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch&) override { onTouchLost(); }
    void onTouchPressed() override {}
    void update(float dt) override;
    bool changesItemInPlace() const override { return true; }

protected:
    /// Returns false if the item has no texture to paint on. In this case, an error is reported once.
    virtual bool assureTextureIsAssigned();
    /// Paints a part of a row. All brushes use this function, except for `paintVector` and `paintCircleAt`.
    virtual void paintRow(int y, int first, int last);
    Point getPositionInItem(const engine::Touch& touch) const {
        return owner.convertToNodeSpace(touch.getLocation());
    }
    PMPixel toPixel(Point inItem) const;
    void paintWithBrushAt(Point inItem);
    /// Returns the positions at which the brush must paint for a stroke between two points. The positions are
    /// so close that there are no visible gaps.
    std::vector<Point> getBrushPositions(Point from, Point to) const;
    /// Runs "Action On Color" if enough pixels are painted. If "Paint All After Finished" is set, also fills
    /// the whole texture and returns true.
    bool runActionIfEnoughPainted();

    Ptr<engine::MutableTexture> texture; ///< null until something is painted
    Color4 paintColor;
    float radius;
    /// The last position of the finger in the coordinates of the item, which may itself move during the
    /// touch.
    Point lastFingerPosition;

private:
    void paintRing(PMPixel centre, float inner, float outer);

    Ptr<DTOPaint> record;
    std::int64_t paintedPixels = 0;
    int pixelsToTriggerAction;
    bool textureMissing = false;
};

} // namespace pagemoor
