#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

class DTOActionVerifyIfPageHasCustomNarration : public DTOActionWithCondition {
    RECORD(DTOActionVerifyIfPageHasCustomNarration, DTOActionWithCondition,
           "Verify If Page Has Custom Narration")
};

} // namespace pagemoor
