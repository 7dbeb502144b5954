#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOStartQuizButton : public DTOBaseButton {
    RECORD(DTOStartQuizButton, DTOBaseButton, "Start Quiz Button")
};

} // namespace pagemoor
