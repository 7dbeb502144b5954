#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOQuizQuestion : public DTOPageItemContainer {
    RECORD(DTOQuizQuestion, DTOPageItemContainer, "Quiz Question")
    /// The video window opens after the right answer. This requires "Next Question Only When Correct Answer
    /// Marked" 1, and a quiz without a "Next Question Button".
    OWNED(DTOVideoContainer, VideoContainer, "Video Container")
    FIELD(int, RightAnswer, "Right Answer Index")
    /// This action only runs if the quiz has no "Next Question Button".
    ACTION_ID(ActionOnRightMarked, "Action On Right Marked Id")
    ACTION_ID(ActionOnDisplay, "Action On Display Id")
    ACTION_ID(ActionOnClosed, "Action On Closed Id")
    OWNED(DTOTextWithNarration, Question, "Question")
    LIST(DTOQuizQuestionAnswer, Answers, "Answers")
    OWNED(DTOTextWithNarration, NumberText, "Number Text") ///< without effect
};

} // namespace pagemoor
