#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Buys all titles that the reader does not have, as one.
class DTOActionPurchaseAllMissingApps : public DTOActionWithCondition {
    RECORD(DTOActionPurchaseAllMissingApps, DTOActionWithCondition, "Purchase All Missing Apps")
    FIELD(std::string, ActionOnAppsAlreadyPurchased, "Action On Apps Already Purchased")
};

} // namespace pagemoor
