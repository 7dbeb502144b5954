#pragma once

#include "DTO/media/DTOSavePrintButton.h"

namespace pagemoor {

class DTOFacebookButton : public DTOSavePrintButton {
    RECORD(DTOFacebookButton, DTOSavePrintButton, "Facebook Button")
};

} // namespace pagemoor
