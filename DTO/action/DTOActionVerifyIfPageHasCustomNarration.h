#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Succeeds if the reader has recorded a narration for this page.
class DTOActionVerifyIfPageHasCustomNarration : public DTOActionWithCondition {
    RECORD(DTOActionVerifyIfPageHasCustomNarration, DTOActionWithCondition,
           "Verify If Page Has Custom Narration")
};

} // namespace pagemoor
