#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOForm : public DTOPageItemContainer {
    RECORD(DTOForm, DTOPageItemContainer, "Form")
    OWNED(DTOSprite, SubmitButton, "Submit Button") ///< without effect
    LIST(DTOTextBox, Fields, "Fields")
    LIST(DTOCheckBox, CheckOptions, "Check Boxes")
};

} // namespace pagemoor
