#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOQuizQuestionAnswer : public DTOBaseButton {
    RECORD(DTOQuizQuestionAnswer, DTOBaseButton, "Answer")
    OWNED(DTOTextWithNarration, Text, "Text")
    /// When the reader touches this answer, one of the next two images replaces the image of the answer. They
    /// have no effect if the quiz has a "Next Question Button".
    FIELD(std::string, CorrectAnswerImageFilePath, "Correct Answer Image Path")
    FIELD(std::string, WrongAnswerImageFilePath, "Wrong Answer Image Path")
};

} // namespace pagemoor
