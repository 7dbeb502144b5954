#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets an episode go on after one of its stops.
class DTOActionResumeSerialet : public DTOAction {
    RECORD(DTOActionResumeSerialet, DTOAction, "Resume Serialet")
};

} // namespace pagemoor
