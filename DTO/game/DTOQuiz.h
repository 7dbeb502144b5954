#pragma once

#include "DTO/widget/DTOSlideWindowContainer.h"

namespace pagemoor {

/// A quiz. It asks its questions in random order, and the reader chooses between several answers.
class DTOQuiz : public DTOSlideWindowContainer {
    RECORD(DTOQuiz, DTOSlideWindowContainer, "Quiz")
    /// Only for old books: the id of a text on the page. The text is moved into the next field when the book
    /// is read.
    FIELD(std::string, TextWithNumberOfCorrectAnswersId, "Text With Number of Correct Answers Id")
    /// A text that appears at the end of the quiz. The program replaces `%d` by the number of right answers.
    OWNED(DTOText, TextWithNumberOfCorrectAnswers, "Text With Number of Correct Answers")
    /// The next three keys only have an effect if there is no "Next Question Button".
    FIELD(std::string, SoundOnRightAnswer, "Sound On Right Answer")
    FIELD(std::string, SoundOnWrongAnswer, "Sound On Wrong Answer")
    FIELD(bool, NextQuestionOnlyWhenCorrectAnswer, "Next Question Only When Correct Answer Marked")
    ACTION_ID(ActionOnStartQuizId, "Action On Start Quiz")
    ACTION_ID(ActionGreaterOnFinishId, "Action On Finish Greater Than Min Id")
    ACTION_ID(ActionLowerOnFinishId, "Action On Finish Lower Than Min Id")
    FIELD(int, MinCorrect, "Min of Correct")
    LIST(DTOQuizQuestion, Questions, "Quiz Question Container")
    /// On the last question, this button is invisible, but the reader must still touch it to end the quiz. To
    /// show readers where to touch, add a "Sprite" with the image and the position of the button to the
    /// "Items" of the questions.
    OWNED(DTONextQuestionButton, NextQuestionButton, "Next Question Button")
    OWNED(DTOStartQuizButton, StartQuizButton, "Start Quiz Button")
    FIELD(int, NumberOfQuestions, "Number Of Questions", 1)               ///< without effect
    FIELD(int, SelectedQuestionForDesign, "Selected Question For Design") ///< without effect
    FIELD(bool, RandomizeAnswerOrder, "Randomize Answer Order")           ///< without effect
    FIELD(std::string, ActionOnWrongAnswer, "Action On Wrong Answer")     ///< without effect
};

} // namespace pagemoor
