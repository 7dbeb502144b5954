#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Buys all titles (books) of the store that the reader does not own yet, as a single product.
class DTOActionPurchaseAllMissingApps : public DTOActionWithCondition {
    RECORD(DTOActionPurchaseAllMissingApps, DTOActionWithCondition, "Purchase All Missing Apps")
    ID_OF(DTOAction, ActionOnAppsAlreadyPurchased, "Action On Apps Already Purchased")
};

} // namespace pagemoor
