#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTONextQuestionButton : public DTOBaseButton {
    RECORD(DTONextQuestionButton, DTOBaseButton, "Next Question Button")
};

} // namespace pagemoor
