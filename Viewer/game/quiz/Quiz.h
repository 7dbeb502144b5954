#pragma once

#include "DTO/game/DTOQuiz.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/quiz/QuizQuestion.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/text/Text.h"
#include "Viewer/window/SlideWindowContainer.h"

namespace pagemoor {

/// A quiz that asks its questions in random order and counts the correct answers.
///
/// If the quiz has a "Next Question Button", the reader selects an answer and then presses this button.
/// Without this button, each answer is checked as soon as the reader touches it, and the next question
/// follows automatically. In such a quiz, only the first attempt at each question counts.
class Quiz : public SlideWindowContainer {
public:
    Quiz(Page& page, Ptr<DTOQuiz> record);

    void startQuiz();
    /// Shows the next question. After the last question, shows the result and returns false.
    bool nextQuestion();
    /// Calls `nextQuestion` after a delay, so that the reader has time to look at the answer.
    void scheduleNextQuestion();
    bool isNextQuestionScheduled() const { return isScheduled("nextQuestion"); }
    /// Called when the reader presses the button for the next question.
    void onNextButtonPressed();
    QuizQuestion* getCurrentQuestion() const { return question.get(); }

    bool checksAnswersOnTouch() const { return !nextButton; }
    bool requiresRightAnswer() const { return getDTOAs<DTOQuiz>()->getNextQuestionOnlyWhenCorrectAnswer(); }
    void incrementCorrectAnswerCount() { ++correctAnswerCount; }
    void playAnswerSound(bool right) const;

    bool wasInteractivityEnded() override {
        const bool isFinished = nextQuestionIndex > 0 && !question;
        return isFinished || SlideWindowContainer::wasInteractivityEnded();
    }
    void applyConversion() override;

private:
    void setCurrentQuestion(std::size_t index);
    void closeQuestion();
    void showResult();

    GameSound rightSound, wrongSound;
    std::vector<Ptr<DTOQuizQuestion>> questions; ///< in the order in which they are asked
    std::size_t nextQuestionIndex = 0;
    int correctAnswerCount = 0;
    Ptr<QuizQuestion> question; ///< the current question; null before the first and after the last question
    Ptr<Text> resultText;       ///< the text with the number of correct answers, or null
    /// null if the book defines none
    Ptr<BaseButton> startButton, nextButton;
};

} // namespace pagemoor
