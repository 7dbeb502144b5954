#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Lets the reader choose the language or the narration.
class DTOMenuOptions : public DTOPageItem {
    RECORD(DTOMenuOptions, DTOPageItem, "Menu Options")
    FIELD(int, OpacityNotSelected, "Opacity Not Selected", 50)
    LIST(DTOMenuOptionItem, Options, "Options")
    FIELD(bool, UsePageAsDefaultDelegate, "Use Page As Default Delegate", true)
    FIELD(int, MenuOptionsType, "Menu Options Type", 1) ///< 2 for languages, 3 for who reads
};

} // namespace pagemoor
