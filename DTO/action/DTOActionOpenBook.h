#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionOpenBook : public DTOAction {
    RECORD(DTOActionOpenBook, DTOAction, "Action Open Book")
};

} // namespace pagemoor
