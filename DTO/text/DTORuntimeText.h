#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A text that the program fills in.
class DTORuntimeText : public DTOText {
    RECORD(DTORuntimeText, DTOText, "Runtime Text")
};

} // namespace pagemoor
