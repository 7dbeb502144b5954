#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Resumes all paused items of the page. This action also works if its own item is paused.
class DTOActionResumeAllActions : public DTOAction {
    RECORD(DTOActionResumeAllActions, DTOAction, "Action Resume All Actions")
};

} // namespace pagemoor
