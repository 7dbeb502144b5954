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
    /// 2: a language menu, 3: a narration menu, other values: another menu. All language menus have the same
    /// selection, and so have all narration menus.
    FIELD(int, MenuOptionsType, "Menu Options Type", 1)
};

} // namespace pagemoor
