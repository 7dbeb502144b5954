#pragma once

#include "DTO/motion/DTOIluminateArea.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/picture/MutableTexture.h"

namespace pagemoor {

/// The first touch lights up an area of another sprite: discs of a colour that fades towards their rims are
/// painted into its picture.
class IluminateArea : public OnTouchMove {
public:
    IluminateArea(PageItem& owner, const Ptr<DTOIluminateArea>& dto) : OnTouchMove(owner, dto), dto(dto) {}
    void pageitemOnTouchBegan(const engine::Touch& touch) override;

protected:
    // Points are those of the picture, y up.

    /// Finds the picture. False when there is none to paint.
    bool assureTextureIsAssigned();
    /// Paints all discs, except what is nearer to the centre than the inner radius.
    void IluminateCircleAt(Point center, float innerRadius);
    /// Paints one ray of a disc, in a direction of length 1: between two distances, at the second of which
    /// the colour has faded.
    void IluminateVector(Point center, Point direction, int from, int to);
    /// How often a pixel has got another colour.
    int getPaintedPixels() const { return paintedPixels; }

private:
    /// The radius of the last disc that covers what is so far from the centre; below 0 when none does.
    float radiusOfLastDisc(float distance) const;
    void paint(int x, int y, int distance, int radius);

    Ptr<DTOIluminateArea> dto;
    Ptr<engine::MutableTexture> texture;
    int paintedPixels = 0;
    bool firstTouch = true;
};

} // namespace pagemoor
