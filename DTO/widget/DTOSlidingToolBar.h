#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A tool bar that slides in and out when the reader touches its button.
class DTOSlidingToolBar : public DTOPageItemContainer {
    RECORD(DTOSlidingToolBar, DTOPageItemContainer, "Sliding Tool Bar")
    FIELD(std::string, BarBackground, "Bar Background")
    OWNED(DTOBaseButton, ButtonShowHide, "Button Show Hide")
    FIELD(int, OpenPositionX, "Open Position X")
    FIELD(int, OpenPositionY, "Open Position Y")
};

} // namespace pagemoor
