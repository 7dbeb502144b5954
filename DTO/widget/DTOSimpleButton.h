#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOSimpleButton : public DTOBaseButton {
    RECORD(DTOSimpleButton, DTOBaseButton, "Simple Button")

public:
    DTOSimpleButton() = default;
    /// The same pictures under the same id, and nothing else of the other one.
    explicit DTOSimpleButton(const DTOBaseButton& button);
};

} // namespace pagemoor
