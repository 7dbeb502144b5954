#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that shows the next box of pencils.
class DTOChangePencilButton : public DTOBaseButton {
    RECORD(DTOChangePencilButton, DTOBaseButton, "Change Button")
};

} // namespace pagemoor
