#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOMenuOptionItem : public DTOBaseButton {
    RECORD(DTOMenuOptionItem, DTOBaseButton, "Menu Option Item")
    FIELD(std::string, Method, "Method")
    OWNED(DTOText, Text, "Text")
};

} // namespace pagemoor
