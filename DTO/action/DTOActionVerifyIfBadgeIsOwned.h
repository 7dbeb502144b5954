#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Succeeds if the reader has earned all badges in "Badge Ids".
class DTOActionVerifyIfBadgeIsOwned : public DTOActionWithCondition {
    RECORD(DTOActionVerifyIfBadgeIsOwned, DTOActionWithCondition, "Action Verify If Badge Is Owned")
    FIELD(Strings, BadgeIds, "Badge Ids")
    FIELD(std::string, BadgeIdBS, "Vuruzuzor Badge Name") ///< without effect
    FIELD(bool, UseBSId, "Use Vuruzuzor Badge")           ///< without effect
};

} // namespace pagemoor
