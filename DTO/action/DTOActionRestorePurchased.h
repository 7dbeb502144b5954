#pragma once

#include "DTO/action/DTOActionBaseServer.h"

namespace pagemoor {

/// Restores the earlier purchases of the reader.
class DTOActionRestorePurchased : public DTOActionBaseServer {
    RECORD(DTOActionRestorePurchased, DTOActionBaseServer, "Action Restore Purchased")
    /// The question that the reader must confirm before the purchases are restored.
    FIELD(std::string, Message, "Restore Message")
    FIELD(bool, CanBeRejected, "Can Be Rejected", true) ///< without effect
};

} // namespace pagemoor
