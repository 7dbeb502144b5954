#pragma once

#include "DTO/action/DTOGeneralAction.h"
#include "Viewer/action/ActionOf.h"

namespace pagemoor {

/// A motion that the book spells out: its name and its values as texts, on any item of the page. It starts at
/// once; sound, delay and repetition go on beside it.
struct GeneralAction : ActionOnLook<DTOGeneralAction> {
    GeneralAction(PageItem& owner, const Ptr<DTOGeneralAction>& dto);
    Ptr<engine::Action> getBaseAction() override;
};

} // namespace pagemoor
