#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text whose content is set by the program.
class DTORuntimeText : public DTOText {
    RECORD(DTORuntimeText, DTOText, "Runtime Text")
};

} // namespace pagemoor
