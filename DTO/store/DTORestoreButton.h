#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTORestoreButton : public DTOBaseButton {
    RECORD(DTORestoreButton, DTOBaseButton, "Restore Button")
};

} // namespace pagemoor
