#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionSetLanguage : public DTOAction {
    RECORD(DTOActionSetLanguage, DTOAction, "Set Language")
    FIELD(std::string, ActionLanguage, "Action Language")
};

} // namespace pagemoor
