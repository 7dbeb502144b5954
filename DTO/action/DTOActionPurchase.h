#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Buys the title that was touched last.
class DTOActionPurchase : public DTOActionBaseServer {
    RECORD(DTOActionPurchase, DTOActionBaseServer, "Action Purchase")
    FIELD(bool, NeedToBeLogged, "Need To Be Logged")                     ///< without effect
    FIELD(Strings, ActionsOnUserNotLogged, "Actions On User Not Logged") ///< without effect
    FIELD(bool, BuyIfFinalProduct, "Buy If Final Product")
    IDS_OF(DTOAction, ActionsIfNotFinalProduct, "Actions If Not Final Product")
    ID_OF(DTOAction, ActionToRunIgnoringTemplate, "Action To Run Ignoring Template")
};

} // namespace pagemoor
