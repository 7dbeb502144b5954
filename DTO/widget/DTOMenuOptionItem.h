#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// One choice of a menu.
class DTOMenuOptionItem : public DTOBaseButton {
    RECORD(DTOMenuOptionItem, DTOBaseButton, "Menu Option Item")
    FIELD(std::string, Method, "Method") ///< a language, or NarrationOn, NarrationOff, NarrationCustom
    OWNED(DTOText, Text, "Text")
};

} // namespace pagemoor
