#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// The base class of actions for accounts and purchases. Many of them send the fields of a form to the
/// server.
class DTOActionBaseServer : public DTOActionWithCondition {
    RECORD(DTOActionBaseServer, DTOActionWithCondition, "Action Base Server")
    LIST(DTOActionParameter, Parameters, "Parameters")
    FIELD(std::string, Path, "path")                                    ///< without effect
    FIELD(std::string, ActionOnRequestToServer, "On Request To Server") ///< without effect
};

} // namespace pagemoor
