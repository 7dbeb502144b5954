#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOChangeRadiusButton : public DTOBaseButton {
    RECORD(DTOChangeRadiusButton, DTOBaseButton, "Change Radius Button")
    FIELD(float, MultiplicationFactor, "Multiplication Factor", 1)
};

} // namespace pagemoor
