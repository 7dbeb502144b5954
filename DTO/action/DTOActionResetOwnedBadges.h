#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Removes all badges that the reader has earned in the open book.
class DTOActionResetOwnedBadges : public DTOAction {
    RECORD(DTOActionResetOwnedBadges, DTOAction, "Reset Owned Badges")
};

} // namespace pagemoor
