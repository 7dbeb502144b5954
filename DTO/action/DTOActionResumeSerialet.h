#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Continues an episode that has stopped to wait for the reader.
class DTOActionResumeSerialet : public DTOAction {
    RECORD(DTOActionResumeSerialet, DTOAction, "Resume Serialet")
};

} // namespace pagemoor
