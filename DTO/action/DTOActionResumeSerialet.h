#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionResumeSerialet : public DTOAction {
    RECORD(DTOActionResumeSerialet, DTOAction, "Resume Serialet")
};

} // namespace pagemoor
