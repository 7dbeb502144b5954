#pragma once

#include "DTO/action/DTOGeneralAction.h"
#include "Viewer/action/ActionOf.h"

namespace pagemoor {

/// Moves, fades, scales, tints or rotates any item of the page. The record contains the name of the effect
/// and its values as texts. The effect begins immediately, even if the action has a delay.
struct GeneralAction : ActionOnDrawnNodes<DTOGeneralAction> {
    GeneralAction(PageItem& owner, const Ptr<DTOGeneralAction>& record);
    Ptr<engine::Action> getBaseAction() override;
};

} // namespace pagemoor
