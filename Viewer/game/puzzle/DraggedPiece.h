#pragma once

#include "DTO/motion/DTODrag.h"
#include "Viewer/item/InteractivityDelegate.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// A puzzle piece that the reader can drag. If its record has no shape or no touch behaviour, the piece uses
/// a default.
class DraggedPiece : public Sprite {
public:
    /// Stops the current movement, moves the piece to `place`, and then calls `onArrival`.
    void animateTo(Point place, float duration, std::function<void()> onArrival) {
        stopAction(moveAction.get());
        moveAction = runUnstoppableAction(engine::sequence(
            {engine::moveTo(duration, place), engine::createCallAction(std::move(onArrival))}));
    }

protected:
    DraggedPiece(Page& page, Ptr<DTOSprite> record) : Sprite(page, std::move(record)) {
        shapeWithoutDTO();
        if (!getTouchBehaviour())
            getInteractivityDelegate()->setOnTouchMove(
                OnTouchMove::factoryOnTouchMove(*this, make<DTODrag>()));
    }
    /// Returns the touch behaviour, or null if it does not belong to the class `Behaviour`.
    template <class Behaviour = OnTouchMove>
    Behaviour* getTouchBehaviour() const {
        return dynamic_cast<Behaviour*>(getInteractivityDelegate()->getOnTouchMove());
    }

    Ptr<engine::Action> moveAction;
};

} // namespace pagemoor
