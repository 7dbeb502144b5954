#pragma once

#include "DTO/game/DTOQuiz.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/game/quiz/QuizQuestion.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/text/Text.h"
#include "Viewer/window/SlideWindowContainer.h"

namespace pagemoor {

/// Asks its questions in any order, one at a time, and counts those that were answered right at once.
///
/// With a button for the next question the reader marks an answer and goes on when he likes. Without one each
/// answer is judged when it is touched, and the next question comes by itself.
class Quiz : public SlideWindowContainer {
public:
    Quiz(Page& page, Ptr<DTOQuiz> dto);

    void startQuiz();
    /// Answers whether there was one. After the last the quiz tells how it went.
    bool nextQuestion();
    /// The same, after a moment to look at the answer.
    void nextQuestionSoon();
    bool isNextQuestionComing() const { return isScheduled("nextQuestion"); }
    /// The reader wants to go on.
    void onNextButtonPressed();
    QuizQuestion* getCurrentQuestion() const { return question.get(); }

    bool judgesAtOnce() const { return !nextButton; }
    bool waitsForRightAnswer() const { return description->getNextQuestionOnlyWhenCorrectAnswer(); }
    void countCorrectAnswer() { ++correctAnswers; }
    void playVerdict(bool right) const;

    void applyConversion() override;

private:
    void setCurrentQuestion(std::size_t index);
    void closeQuestion();
    void finish();

    Ptr<DTOQuiz> description;
    GameSound rightSound, wrongSound;
    std::vector<Ptr<DTOQuizQuestion>> questions; ///< as they are asked
    std::size_t nextIndex = 0;
    int correctAnswers = 0;
    Ptr<QuizQuestion> question; ///< null before the first and after the last
    Ptr<Text> result;           ///< null when missing, like the buttons
    Ptr<BaseButton> startButton, nextButton;
};

} // namespace pagemoor
