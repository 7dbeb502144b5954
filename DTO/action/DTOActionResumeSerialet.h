#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Continues the video of an episode that was paused to wait for the reader.
class DTOActionResumeSerialet : public DTOAction {
    RECORD(DTOActionResumeSerialet, DTOAction, "Resume Serialet")
};

} // namespace pagemoor
