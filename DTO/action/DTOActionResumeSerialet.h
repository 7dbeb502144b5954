#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Continues the video of an episode ("Serialet Item"). The video pauses at certain times and waits for the
/// reader.
class DTOActionResumeSerialet : public DTOAction {
    RECORD(DTOActionResumeSerialet, DTOAction, "Resume Serialet")
};

} // namespace pagemoor
