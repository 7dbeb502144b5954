#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that saves an image of the page, or of a part of it, to the gallery of the device.
class DTOSavePrintButton : public DTOBaseButton {
    RECORD(DTOSavePrintButton, DTOBaseButton, "Save Print Button")
    /// The delay before "Action Id After Save" runs.
    FIELD(float, EstimatedTimeToSave, "Estimated Time To Save", 0.1f)
    ID_OF(DTOAction, ActionBeforeSave, "Action Id Before Save")
    ID_OF(DTOAction, ActionAfterSave, "Action Id After Save")
    FIELD(float, PrintAreaX, "Print Area X")
    FIELD(float, PrintAreaY, "Print Area Y")
    FIELD(float, PrintAreaHeight, "Print Area Height")
    FIELD(float, PrintAreaWidth, "Print Area Width")
};

} // namespace pagemoor
