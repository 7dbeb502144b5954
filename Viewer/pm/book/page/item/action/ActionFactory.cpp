#include "Viewer/pm/book/page/item/action/ActionDelegate.h"
#include "Viewer/pm/book/page/item/action/ActionOnCollides.h"

namespace pagemoor {

namespace {

/// One kind of action.
struct Kind {
    const RecordClass& (*description)();
    Ptr<Action> (*create)(PageItem& owner, const Ptr<DTOAction>& dto);
};

template <class Dto, class Runtime>
constexpr Kind kind() {
    return {&Dto::recordClass, [](PageItem& owner, const Ptr<DTOAction>& dto) -> Ptr<Action> {
                return make<Runtime>(owner, static_cast<Dto*>(dto.get()));
            }};
}

/// The first kind whose description fits is built, so a derived one stands before what it derives from.
/// Descriptions without a line are read and written, but do nothing on a page.
const Kind kinds[] = {
    kind<DTOActionOnCollides, ActionOnCollides>(),
};

} // namespace

Ptr<Action> ActionDelegate::factoryAction(PageItem& owner, const Ptr<DTOAction>& description) {
    if (!description) return nullptr;
    for (const auto& kind : kinds)
        if (description->getClass().isA(kind.description())) return kind.create(owner, description);
    return nullptr;
}

} // namespace pagemoor
