#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Gives the reader a badge.
class DTOActionEarnBadge : public DTOAction {
    RECORD(DTOActionEarnBadge, DTOAction, "Action Earn Badge")
    FIELD(std::string, BadgeId, "Badge Id")
    FIELD(std::string, BadgeIdBS, "Vuruzuzor Badge Name") ///< without effect
    FIELD(bool, UseBSId, "Use Vuruzuzor Badge")           ///< without effect
    NEEDS("Badge Id")
};

} // namespace pagemoor
