#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

class DTORuntimeText : public DTOText {
    RECORD(DTORuntimeText, DTOText, "Runtime Text")
};

} // namespace pagemoor
