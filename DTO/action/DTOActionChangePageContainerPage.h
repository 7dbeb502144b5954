#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionChangePageContainerPage : public DTOAction {
    RECORD(DTOActionChangePageContainerPage, DTOAction, "Change Page Container Page")
    FIELD(bool, Next, "Next Page", true)
};

} // namespace pagemoor
