#pragma once

#include "DTO/motion/DTODrag.h"
#include "Viewer/item/InteractivityDelegate.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A piece that follows the finger, also when its description says neither how nor where to take it.
class DraggedPiece : public Sprite {
public:
    /// From wherever it is on its way to.
    void flyTo(Point place, float duration, std::function<void()> arrive) {
        stopAction(flight.get());
        flight =
            runToEnd(engine::sequence({engine::moveTo(duration, place), engine::call(std::move(arrive))}));
    }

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

    Ptr<engine::Action> flight;
};

} // namespace pagemoor
