#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A form with text boxes and check boxes.
class DTOForm : public DTOPageItemContainer {
    RECORD(DTOForm, DTOPageItemContainer, "Form")
    OWNED(DTOSprite, SubmitButton, "Submit Button") ///< without effect
    LIST(DTOTextBox, Fields, "Fields")
    LIST(DTOCheckBox, CheckOptions, "Check Boxes")
};

} // namespace pagemoor
