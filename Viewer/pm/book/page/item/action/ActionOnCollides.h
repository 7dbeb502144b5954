#pragma once

#include "DTO/action/DTOActionOnCollides.h"
#include "Viewer/pm/book/page/item/action/Action.h"

namespace pagemoor {

/// Runs another action when the item was just hit by a certain one.
class ActionOnCollides : public Action {
public:
    ActionOnCollides(PageItem& owner, Ptr<DTOActionOnCollides> dto) : Action(owner, dto) {
        runThroughItem = false;
    }
    bool isToRunAction() const;

protected:
    Ptr<engine::Action> getBaseAction() override;
};

} // namespace pagemoor
