#pragma once

#include "DTO/media/DTOSavePrintButton.h"

namespace pagemoor {

/// A button that shares an image of the page.
class DTOFacebookButton : public DTOSavePrintButton {
    RECORD(DTOFacebookButton, DTOSavePrintButton, "Facebook Button")
};

} // namespace pagemoor
