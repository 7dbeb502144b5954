#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionOpenBook : public DTOAction {
    RECORD(DTOActionOpenBook, DTOAction, "Action Open Book")
};

} // namespace pagemoor
