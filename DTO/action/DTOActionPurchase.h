#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Buys the product of the purchase button that has this action. If the button has no product, buys the
/// product whose purchase button the reader touched last.
class DTOActionPurchase : public DTOActionBaseServer {
    RECORD(DTOActionPurchase, DTOActionBaseServer, "Action Purchase")
    FIELD(bool, NeedToBeLogged, "Need To Be Logged")                     ///< without effect
    FIELD(Strings, ActionsOnUserNotLogged, "Actions On User Not Logged") ///< without effect
    /// If this value is 1 and the store currently offers a pack of titles, the action does not buy the
    /// product. It runs the "Actions If Not Final Product" instead.
    FIELD(bool, BuyIfFinalProduct, "Buy If Final Product")
    IDS_OF(DTOAction, ActionsIfNotFinalProduct, "Actions If Not Final Product")
    /// The id of an action that runs after the purchase, even if the purchase failed.
    ID_OF(DTOAction, ActionToRunIgnoringTemplate, "Action To Run Ignoring Template")
};

} // namespace pagemoor
