#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that shows the next box of pencils. When the page opens, only the first box should be visible.
/// Therefore set the "Position X" of all pencils in the other boxes to -500. Otherwise they cover the first
/// box.
class DTOChangePencilButton : public DTOBaseButton {
    RECORD(DTOChangePencilButton, DTOBaseButton, "Change Button")
};

} // namespace pagemoor
