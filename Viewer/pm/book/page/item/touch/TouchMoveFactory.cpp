#include "DTO/util/BookPlace.h"
#include "Viewer/pm/book/page/item/action/IluminateArea.h"
#include "Viewer/pm/book/page/item/scroll/PMScroll.h"
#include "Viewer/pm/book/page/item/scroll/Scroll.h"
#include "Viewer/pm/book/page/item/touch/AnimateByRotation.h"
#include "Viewer/pm/book/page/item/touch/AnimateWhileTouched.h"
#include "Viewer/pm/book/page/item/touch/CatapultShooting.h"
#include "Viewer/pm/book/page/item/touch/ConnectDots.h"
#include "Viewer/pm/book/page/item/touch/Flick.h"
#include "Viewer/pm/book/page/item/touch/PMRotation.h"
#include "Viewer/pm/book/page/item/touch/SpringEffect.h"

namespace pagemoor {

namespace {

using Create = std::unique_ptr<OnTouchMove> (*)(PageItem& owner, const Ptr<DTOTouchMove>& description);

template <class Behaviour, class Description>
std::unique_ptr<OnTouchMove> create(PageItem& owner, const Ptr<DTOTouchMove>& description) {
    auto own = cast<Description>(description);
    return own ? std::make_unique<Behaviour>(owner, own) : nullptr;
}

/// The first whose description fits counts, so a derived one stands before what it derives from.
constexpr Create kinds[] = {
    create<CatapultShooting, DTOCatapultShooting>,
    create<PMRotation, DTOPMRotation>,
    create<Flick, DTOFlick>,
    create<PMScroll, DTOPMScroll>,
    create<SpringEffect, DTOSpringEffect>,
    create<DragWithScale, DTODragWithScale>,
    create<MazeByLine, DTOMazeByLine>,
    create<ConnectDots, DTOConnectDots>,
    create<Drag, DTODrag>,
    create<AnimateByRotation, DTOAnimateByRotation>,
    create<AnimateWhileTouched, DTOAnimateWhileTouched>,
    create<Paint, DTOPaint>,
    create<IluminateArea, DTOIluminateArea>,
    create<Scroll, DTOScroll>,
};

} // namespace

std::unique_ptr<OnTouchMove> OnTouchMove::factoryOnTouchMove(PageItem& owner,
                                                             const Ptr<DTOTouchMove>& description) {
    for (auto build : kinds)
        if (auto behaviour = build(owner, description)) return behaviour;
    if (description) complainOfUnplayed(*description);
    return nullptr;
}

} // namespace pagemoor
