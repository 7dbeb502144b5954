/*
 * A button without keys of its own; its presence in a quiz disables the answer sounds of the quiz.
 */
#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTONextQuestionButton : public DTOBaseButton {
    RECORD(DTONextQuestionButton, DTOBaseButton, "Next Question Button")
};

} // namespace pagemoor
