#include "Viewer/game/quiz/Quiz.h"

#include "DTO/game/DTONextQuestionButton.h"
#include "DTO/game/DTOStartQuizButton.h"
#include "Viewer/book/PMProductConversion.h"
#include "engine/picture/TextureCache.h"
#include "utility/Log.h"
#include "utility/PMStringUtil.h"
#include "utility/Random.h"

namespace pagemoor {

namespace {

/// A button that calls a function of the quiz when it is pressed. The press actions in its record are
/// ignored.
class QuizButton : public BaseButton {
public:
    QuizButton(Page& page, Ptr<DTOBaseButton> record, Quiz& quiz, void (Quiz::*pressed)())
        : BaseButton(page, std::move(record)), quiz(quiz), pressed(pressed) {}
    void onButtonPressed() override { (quiz.*pressed)(); }

private:
    Quiz& quiz; ///< owns this button
    void (Quiz::*pressed)();
};

} // namespace

Quiz::Quiz(Page& page, Ptr<DTOQuiz> record)
    : SlideWindowContainer(page, record), rightSound(record->getSoundOnRightAnswer(), 0.5f),
      wrongSound(record->getSoundOnWrongAnswer(), 0.5f), questions(record->getQuestions()) {
    if (auto text = record->getTextWithNumberOfCorrectAnswers()) {
        resultText = Text::textWithDTO(getPage(), text);
        resultText->setVisible(false);
        addItem(resultText);
    }
    if (auto next = record->getNextQuestionButton())
        nextButton = make<QuizButton>(getPage(), next, *this, &Quiz::onNextButtonPressed);
    if (auto start = record->getStartQuizButton())
        startButton = make<QuizButton>(getPage(), start, *this, &Quiz::startQuiz);
    addItem(startButton);
    if (questions.empty())
        kiv::util::log::Log::WriteError(
            "This quiz has no questions. Add them to \"Quiz Question Container\"");
    if (!startButton)
        kiv::util::log::Log::WriteError("This quiz cannot start, because it has no \"Start Quiz Button\"");
    kiv::util::Random::seedForGame();
    kiv::util::Random::shuffle(questions);
}

// --- Questions

void Quiz::startQuiz() {
    if (questions.empty() || nextQuestionIndex > 0) return;
    nextQuestion();
    forceRunActionById(getDTOAs<DTOQuiz>()->getActionOnStartQuizId());
    if (startButton) removeItem(*startButton, false);
    addItem(nextButton);
}

bool Quiz::nextQuestion() {
    unschedule("nextQuestion");
    closeQuestion();
    if (nextQuestionIndex < questions.size()) {
        setCurrentQuestion(nextQuestionIndex++);
        return true;
    }
    showResult();
    return false;
}

void Quiz::scheduleNextQuestion() {
    scheduleOnce("nextQuestion", 1.5f, [this](float) { nextQuestion(); });
}

void Quiz::setCurrentQuestion(std::size_t index) {
    question = make<QuizQuestion>(getPage(), questions[index], *this);
    question->setQuestionNumber(int(index) + 1);
    question->setVisible(true);
    addItem(question);
    forceRunActionById(questions[index]->getActionOnDisplay());
    // Compatibility: on the last question, this button is invisible but still reacts to touches. In existing
    // books, the reader finishes the quiz with this invisible button.
    if (nextButton && nextQuestionIndex == questions.size()) nextButton->setVisible(false);
}

void Quiz::closeQuestion() {
    if (!question) return;
    forceRunActionById(question->getDTOAs<DTOQuizQuestion>()->getActionOnClosed());
    removeItem(*question);
    question = nullptr;
    // The question may have had large images. Free their memory.
    engine::TextureCache::shared().removeUnused();
}

void Quiz::showResult() {
    const auto record = getDTOAs<DTOQuiz>();
    if (resultText) {
        resultText->updateText(PMStringUtil::ReplaceAll(resultText->getTextWithCodes(), "%d",
                                                        PMStringUtil::ConvertInt(correctAnswerCount)));
        resultText->runBaseAction(engine::fadeIn(0.5f));
        resultText->setVisible(true);
    }
    forceRunActionById(correctAnswerCount < record->getMinCorrect() ? record->getActionLowerOnFinishId()
                                                                    : record->getActionGreaterOnFinishId());
}

// --- Answers

void Quiz::playAnswerSound(bool right) const { (right ? rightSound : wrongSound).play(); }

void Quiz::onNextButtonPressed() {
    if (!question || !question->getSelectedAnswer()) return;
    if (question->isRight(*question->getSelectedAnswer())) incrementCorrectAnswerCount();
    nextQuestion();
}

// --- Conversion of books

/// Shows each question for a moment. Otherwise the questions would not be converted to the newest file
/// format, because only items on the page are converted.
void Quiz::applyConversion() {
    auto count = unsigned(questions.size());
    startQuiz();
    if (count > 1)
        schedule(
            "showAll", 0.1f, [this](float) { nextQuestion(); }, count - 1, 0);
    scheduleOnce(PMProductConversion::itemConversionTimerName, float(count) * 0.15f,
                 [this](float) { SlideWindowContainer::applyConversion(); });
}

} // namespace pagemoor
