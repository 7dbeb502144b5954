#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOSimpleButton : public DTOBaseButton {
    RECORD(DTOSimpleButton, DTOBaseButton, "Simple Button")

public:
    DTOSimpleButton() = default;
    /// Copies the id and the images of another button, but none of its other values.
    explicit DTOSimpleButton(const DTOBaseButton& button);
};

} // namespace pagemoor
