#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOQuizQuestionAnswer : public DTOBaseButton {
    RECORD(DTOQuizQuestionAnswer, DTOBaseButton, "Answer")
    OWNED(DTOTextWithNarration, Text, "Text")
    FIELD(std::string, CorrectAnswerImageFilePath, "Correct Answer Image Path")
    FIELD(std::string, WrongAnswerImageFilePath, "Wrong Answer Image Path")
};

} // namespace pagemoor
