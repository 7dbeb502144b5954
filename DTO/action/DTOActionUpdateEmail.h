#pragma once

#include "DTO/action/DTOActionUpdateText.h"

namespace pagemoor {

/// Shows who is logged in.
class DTOActionUpdateEmail : public DTOActionUpdateText {
    RECORD(DTOActionUpdateEmail, DTOActionUpdateText, "Update Email")
    FIELD(int, MaxCharacters, "Max Characters", 10)
};

} // namespace pagemoor
