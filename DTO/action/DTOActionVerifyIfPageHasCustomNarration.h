#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Succeeds when the reader has recorded this page.
class DTOActionVerifyIfPageHasCustomNarration : public DTOActionWithCondition {
    RECORD(DTOActionVerifyIfPageHasCustomNarration, DTOActionWithCondition,
           "Verify If Page Has Custom Narration")
};

} // namespace pagemoor
