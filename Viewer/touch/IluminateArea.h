#pragma once

#include "DTO/motion/DTOIluminateArea.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/picture/MutableTexture.h"

namespace pagemoor {

/// Paints circles into the image of a sprite ("Sprite to Paint Id") when the item is touched for the first
/// time. The colour of a circle becomes darker towards its edge.
class IluminateArea : public OnTouchMove {
public:
    IluminateArea(PageItem& owner, const Ptr<DTOIluminateArea>& record)
        : OnTouchMove(owner, record), record(record) {}
    void pageitemOnTouchBegan(const engine::Touch& touch) override;

protected:
    // In these functions, points are positions in the image, and the y axis points up.

    /// Finds the image. Returns false if there is no image to paint on.
    bool assureTextureIsAssigned();
    /// Paints several circles around `center`. Their number is "Number Of Cycles". Their radii decrease in
    /// equal steps, and the smallest circle has the "Final Radius". Pixels whose distance from `center` is
    /// less than `innerRadius` are not changed.
    void IluminateCircleAt(Point center, float innerRadius);
    /// Paints a line from `center` in a direction of length 1. The line begins at the distance `from` and
    /// ends at the distance `to`, where the colour is black.
    void IluminateVector(Point center, Point direction, int from, int to);
    /// Returns the number of changed pixels. A pixel that was changed twice counts twice.
    int getPaintedPixels() const { return paintedPixels; }

private:
    /// Returns the radius of the smallest painted circle that contains the pixels at this distance from the
    /// common centre of the circles. If no circle contains these pixels, returns a negative value.
    float getVisibleCircleRadius(float distance) const;
    void paintPixel(int x, int y, int distance, int radius);

    Ptr<DTOIluminateArea> record;
    Ptr<engine::MutableTexture> texture;
    int paintedPixels = 0;
    bool isFirstTouch = true;
};

} // namespace pagemoor
