#pragma once

#include "DTO/action/DTOActionUpdateText.h"

namespace pagemoor {

/// Shows the name of the reader who is logged in: the email address up to the "@".
class DTOActionUpdateEmail : public DTOActionUpdateText {
    RECORD(DTOActionUpdateEmail, DTOActionUpdateText, "Update Email")
    FIELD(int, MaxCharacters, "Max Characters", 10)
};

} // namespace pagemoor
