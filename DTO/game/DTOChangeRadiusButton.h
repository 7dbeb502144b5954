#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that changes the width of the pencils to a multiple of their normal width.
class DTOChangeRadiusButton : public DTOBaseButton {
    RECORD(DTOChangeRadiusButton, DTOBaseButton, "Change Radius Button")
    FIELD(float, MultiplicationFactor, "Multiplication Factor", 1)
};

} // namespace pagemoor
