#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A tool bar with buttons that open small windows. Another button shows and hides the tool bar.
class DTOCoverToolBar : public DTOPageItemContainer {
    RECORD(DTOCoverToolBar, DTOPageItemContainer, "Cover Tool Bar")
    OWNED(DTOWindowToolBar, DtoWindowToolBar, "Window Tool Bar")
    OWNED(DTOBaseButton, ButtonShowHide, "Button Show Hide")
    FIELD(bool, StaticButton, "Static Button") ///< without effect

public:
    void calculateShape() override;
};

} // namespace pagemoor
