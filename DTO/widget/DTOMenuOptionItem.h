#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// An option of a menu. An option without an "Action List" reloads the page.
class DTOMenuOptionItem : public DTOBaseButton {
    RECORD(DTOMenuOptionItem, DTOBaseButton, "Menu Option Item")
    /// What the option selects: a language, or NarrationOn, NarrationOff or NarrationCustom.
    FIELD(std::string, Method, "Method")
    OWNED(DTOText, Text, "Text")
};

} // namespace pagemoor
