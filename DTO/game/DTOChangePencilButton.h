#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOChangePencilButton : public DTOBaseButton {
    RECORD(DTOChangePencilButton, DTOBaseButton, "Change Button")
};

} // namespace pagemoor
