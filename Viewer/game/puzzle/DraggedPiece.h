#pragma once

#include "DTO/motion/DTODrag.h"
#include "Viewer/item/InteractivityDelegate.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A piece that follows the finger, also when its description says neither how nor where to take it.
class DraggedPiece : public Sprite {
protected:
    DraggedPiece(Page& page, Ptr<DTOSprite> dto) : Sprite(page, std::move(dto)) {
        shapeWithoutDTO();
        if (!getMotion())
            getInteractivityDelegate()->setOnTouchMove(
                OnTouchMove::factoryOnTouchMove(*this, make<DTODrag>()));
    }
    /// Null for a piece that moves in another way.
    template <class Behaviour = OnTouchMove>
    Behaviour* getMotion() const {
        return dynamic_cast<Behaviour*>(getInteractivityDelegate()->getOnTouchMove());
    }
};

} // namespace pagemoor
