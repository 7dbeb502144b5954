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

/// A press does nothing but tell the quiz, whatever its description says.
class QuizButton : public BaseButton {
public:
    QuizButton(Page& page, Ptr<DTOBaseButton> dto, Quiz& quiz, void (Quiz::*pressed)())
        : BaseButton(page, std::move(dto)), quiz(quiz), pressed(pressed) {}
    void onButtonPressed() override { (quiz.*pressed)(); }

private:
    Quiz& quiz; ///< has this button as its child
    void (Quiz::*pressed)();
};

} // namespace

Quiz::Quiz(Page& page, Ptr<DTOQuiz> dto)
    : SlideWindowContainer(page, dto), description(dto), rightSound(dto->getSoundOnRightAnswer(), 0.5f),
      wrongSound(dto->getSoundOnWrongAnswer(), 0.5f), questions(dto->getQuestions()) {
    if (auto text = dto->getTextWithNumberOfCorrectAnswers()) {
        result = Text::textWithDTO(getPage(), text);
        result->setVisible(false);
        adopt(result);
    }
    if (auto next = dto->getNextQuestionButton())
        nextButton = make<QuizButton>(getPage(), next, *this, &Quiz::onNextButtonPressed);
    if (auto start = dto->getStartQuizButton())
        startButton = make<QuizButton>(getPage(), start, *this, &Quiz::startQuiz);
    adopt(startButton);
    if (questions.empty())
        kiv::util::log::Log::WriteError("there is no question in \"Quiz Question Container\"");
    if (!startButton)
        kiv::util::log::Log::WriteError("the quiz never begins: there is no \"Start Quiz Button\"");
    kiv::util::Random::seedForGame();
    kiv::util::Random::shuffle(questions);
}

// --- Questions

void Quiz::startQuiz() {
    if (questions.empty() || nextIndex > 0) return;
    nextQuestion();
    forceRunActionById(description->getActionOnStartQuizId());
    if (startButton) removeItem(*startButton, false);
    adopt(nextButton);
}

bool Quiz::nextQuestion() {
    unschedule("nextQuestion");
    closeQuestion();
    if (nextIndex < questions.size()) {
        setCurrentQuestion(nextIndex++);
        return true;
    }
    finish();
    return false;
}

void Quiz::nextQuestionSoon() {
    scheduleOnce("nextQuestion", 1.5f, [this](float) { nextQuestion(); });
}

void Quiz::setCurrentQuestion(std::size_t index) {
    question = make<QuizQuestion>(getPage(), questions[index], *this);
    question->setQuestionNumber(int(index) + 1);
    question->setVisible(true);
    adopt(question);
    forceRunActionById(questions[index]->getActionOnDisplay());
    // GIVEN: on the last question it cannot be seen, but still answers.
    if (nextButton && nextIndex == questions.size()) nextButton->setVisible(false);
}

void Quiz::closeQuestion() {
    if (!question) return;
    forceRunActionById(question->getDTOAs<DTOQuizQuestion>()->getActionOnClosed());
    removeItem(*question);
    question = nullptr;
    // Its pictures may be large, and nobody sees them again.
    engine::TextureCache::shared().removeUnused();
}

void Quiz::finish() {
    if (result) {
        result->updateText(PMStringUtil::ReplaceAll(result->getWrittenText(), "%d",
                                                    PMStringUtil::ConvertInt(correctAnswers)));
        result->runBaseAction(engine::fadeIn(0.5f));
        result->setVisible(true);
    }
    forceRunActionById(correctAnswers < description->getMinCorrect()
                           ? description->getActionLowerOnFinishId()
                           : description->getActionGreaterOnFinishId());
}

// --- Answers

void Quiz::playVerdict(bool right) const { (right ? rightSound : wrongSound).play(); }

void Quiz::onNextButtonPressed() {
    if (!question || !question->getMarkedAnswer()) return;
    if (question->isRight(*question->getMarkedAnswer())) countCorrectAnswer();
    nextQuestion();
}

// --- A book is brought up to date

/// Every question is shown for a moment, so that its items are written down too.
void Quiz::applyConversion() {
    auto count = unsigned(questions.size());
    startQuiz();
    if (count > 1)
        schedule(
            "showAll", 0.1f, [this](float) { nextQuestion(); }, count - 1, 0);
    scheduleOnce(PMProductConversion::timer, float(count) * 0.15f,
                 [this](float) { SlideWindowContainer::applyConversion(); });
}

} // namespace pagemoor
