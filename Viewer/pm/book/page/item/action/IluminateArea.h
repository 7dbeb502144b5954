#pragma once

#include "DTO/motion/DTOIluminateArea.h"
#include "Viewer/pm/book/page/item/touch/OnTouchMove.h"
#include "engine/MutableTexture.h"

namespace pagemoor {

/// The first touch lights up an area of another sprite: discs of a colour that fades towards their rims are
/// painted into its picture.
class IluminateArea : public OnTouchMove {
public:
    IluminateArea(PageItem& owner, const Ptr<DTOIluminateArea>& dto) : OnTouchMove(owner, dto), dto(dto) {}
    void pageitemOnTouchBegan(const engine::Touch& touch) override;

private:
    void paint(engine::MutableTexture& texture) const;
    /// The radius of the last disc that covers what is so far from the centre; below 0 when none does.
    float radiusOfLastDisc(float distance) const;

    Ptr<DTOIluminateArea> dto;
    bool firstTouch = true;
};

} // namespace pagemoor
