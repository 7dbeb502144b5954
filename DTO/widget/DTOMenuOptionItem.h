#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// An option of a menu. An option without an "Action List" reloads the page.
class DTOMenuOptionItem : public DTOBaseButton {
    RECORD(DTOMenuOptionItem, DTOBaseButton, "Menu Option Item")
    /// What the option selects: a language, or NarrationOn, NarrationOff or NarrationCustom.
    FIELD(std::string, Method, "Method")
    /// A text that appears when the reader selects the option, and fades out within 1.2 seconds. The text of
    /// the selected option also appears when the page opens. The position of the text is measured from the
    /// lower left corner of the page, and not from the option.
    OWNED(DTOText, Text, "Text")
};

} // namespace pagemoor
