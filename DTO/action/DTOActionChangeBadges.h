#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionChangeBadges : public DTOAction {
    RECORD(DTOActionChangeBadges, DTOAction, "Action Change Badges")
    FIELD(int, ChangeAmount, "Change Amount")
};

} // namespace pagemoor
