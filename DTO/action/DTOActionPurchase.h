#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Buys the title that was touched last.
class DTOActionPurchase : public DTOActionBaseServer {
    RECORD(DTOActionPurchase, DTOActionBaseServer, "Action Purchase")
    FIELD(bool, NeedToBeLogged, "Need To Be Logged")
    FIELD(Strings, ActionsOnUserNotLogged, "Actions On User Not Logged")
    FIELD(bool, BuyIfFinalProduct, "Buy If Final Product")
    FIELD(Strings, ActionsIfNotFinalProduct, "Actions If Not Final Product")
    FIELD(std::string, ActionToRunIgnoringTemplate, "Action To Run Ignoring Template")
};

} // namespace pagemoor
