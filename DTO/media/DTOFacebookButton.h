#pragma once

#include "DTO/media/DTOSavePrintButton.h"

namespace pagemoor {

/// Compatibility: existing books contain this button, which should share an image of the page. The button
/// only saves the image for the items "Show Last Printscreen".
class DTOFacebookButton : public DTOSavePrintButton {
    RECORD(DTOFacebookButton, DTOSavePrintButton, "Facebook Button")
};

} // namespace pagemoor
