#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOSimpleButton : public DTOBaseButton {
    RECORD(DTOSimpleButton, DTOBaseButton, "Simple Button")
};

} // namespace pagemoor
