/*
 * A quiz button with only the keys that it inherits from the base button.
 */
#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOStartQuizButton : public DTOBaseButton {
    RECORD(DTOStartQuizButton, DTOBaseButton, "Start Quiz Button")
};

} // namespace pagemoor
