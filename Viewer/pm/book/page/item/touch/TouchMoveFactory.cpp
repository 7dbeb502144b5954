/*
 * Makes the touch behaviour that fits a description. A table pairs each description class with a
 * function that builds its behaviour; the factory looks up the entry for the description at hand
 * and calls that function. A new behaviour needs its own entry in the table.
 */
#include "Viewer/pm/book/page/item/action/IluminateArea.h"
#include "Viewer/pm/book/page/item/game/ColorByLine.h"
#include "Viewer/pm/book/page/item/scroll/PMScroll.h"
#include "Viewer/pm/book/page/item/scroll/Scroll.h"
#include "Viewer/pm/book/page/item/touch/AnimateByRotation.h"
#include "Viewer/pm/book/page/item/touch/AnimateWhileTouched.h"
#include "Viewer/pm/book/page/item/touch/CatapultShooting.h"
#include "Viewer/pm/book/page/item/touch/ConnectDots.h"
#include "Viewer/pm/book/page/item/touch/Flick.h"
#include "Viewer/pm/book/page/item/touch/PMRotation.h"
#include "Viewer/pm/book/page/item/touch/SpringEffect.h"
#include "Viewer/pm/util/Kinds.h"

namespace pagemoor {

namespace {

// Two plain function pointers, so the whole table can be a constant: the lambda below captures
// nothing and turns into such a pointer.
struct Kind {
    const RecordClass& (*description)();
    std::unique_ptr<OnTouchMove> (*create)(PageItem& owner, const Ptr<DTOTouchMove>& dto);
};

template <class Behaviour, class Dto>
constexpr Kind kind{&Dto::recordClass,
                    [](PageItem& owner, const Ptr<DTOTouchMove>& dto) -> std::unique_ptr<OnTouchMove> {
                        // The cast is not checked at run time. It holds because the entry is
                        // chosen by the class of the description, so create must not be called
                        // with a description of another kind.
                        return std::make_unique<Behaviour>(owner, static_cast<Dto*>(dto.get()));
                    }};

// A DTOFlick, for example, leads to the entry that builds a Flick from it.
constexpr Kind kinds[] = {
    kind<CatapultShooting, DTOCatapultShooting>,
    kind<PMRotation, DTOPMRotation>,
    kind<Flick, DTOFlick>,
    kind<PMScroll, DTOPMScroll>,
    kind<SpringEffect, DTOSpringEffect>,
    kind<DragWithScale, DTODragWithScale>,
    kind<MazeByLine, DTOMazeByLine>,
    kind<ConnectDots, DTOConnectDots>,
    kind<Drag, DTODrag>,
    kind<AnimateByRotation, DTOAnimateByRotation>,
    kind<AnimateWhileTouched, DTOAnimateWhileTouched>,
    kind<ColorByLinePaint, DTOColorByLinePaint>,
    kind<Paint, DTOPaint>,
    kind<IluminateArea, DTOIluminateArea>,
    kind<Scroll, DTOScroll>,
};

} // namespace

std::unique_ptr<OnTouchMove> OnTouchMove::factoryOnTouchMove(PageItem& owner,
                                                             const Ptr<DTOTouchMove>& description) {
    // No description, or one without an entry, gives null, so callers must expect an item without
    // a touch behaviour. Otherwise the caller owns the result, which refers to the owner item.
    const Kind* kind = description ? findKind(kinds, *description) : nullptr;
    return kind ? kind->create(owner, description) : nullptr;
}

} // namespace pagemoor
