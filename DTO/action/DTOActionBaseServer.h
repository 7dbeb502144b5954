#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Base of what asks a service over the network; the fields of a form go along.
class DTOActionBaseServer : public DTOActionWithCondition {
    RECORD(DTOActionBaseServer, DTOActionWithCondition, "Action Base Server")
    LIST(DTOActionParameter, Parameters, "Parameters")
    FIELD(std::string, Path, "path")                                    ///< without effect
    FIELD(std::string, ActionOnRequestToServer, "On Request To Server") ///< without effect
};

} // namespace pagemoor
