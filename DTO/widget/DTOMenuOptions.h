#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A menu in which the reader chooses the language or the narration.
class DTOMenuOptions : public DTOPageItem {
    RECORD(DTOMenuOptions, DTOPageItem, "Menu Options")
    FIELD(int, OpacityNotSelected, "Opacity Not Selected", 50)
    LIST(DTOMenuOptionItem, Options, "Options")
    /// Whether the selected option changes the language or the narration of the book.
    FIELD(bool, UsePageAsDefaultDelegate, "Use Page As Default Delegate", true)
    FIELD(int, MenuOptionsType, "Menu Options Type", 1) ///< 2: language, 3: narration
};

} // namespace pagemoor
