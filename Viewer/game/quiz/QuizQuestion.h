#pragma once

#include "DTO/game/DTOQuizQuestion.h"
#include "DTO/game/DTOQuizQuestionAnswer.h"
#include "Viewer/media/VideoContainer.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/text/TextWithNarration.h"

namespace pagemoor {

class Quiz;
class QuizQuestion;

/// An answer that the reader can touch. Besides the images of a button, it has one image for a right and one
/// for a wrong answer.
class QuizQuestionAnswer : public BaseButton {
public:
    QuizQuestionAnswer(Page& page, Ptr<DTOQuizQuestionAnswer> record, QuizQuestion& question);

    void setMarkedSprite(bool marked);
    void showRightOrWrongImage(bool right);

    void onEnter() override;
    DrawnNodes getDrawnNodes() override { return BaseButton::getDrawnNodes().add(answerText.get()); }
    bool pageitemOnTouchBegan(Point point) override;
    /// Does nothing, because the answer was already processed when the touch began.
    void onTouchEnded(Point) override {}

private:
    QuizQuestion& question;                               ///< owns this answer
    Ptr<engine::Sprite> imageWhenCorrect, imageWhenWrong; ///< null if the book defines none
    Ptr<TextWithNarration> answerText;                    ///< null if the book defines none
};

/// A question with its number and its answers.
class QuizQuestion : public PageItemContainer {
public:
    QuizQuestion(Page& page, Ptr<DTOQuizQuestion> record, Quiz& quiz);

    void setQuestionNumber(int number);
    /// Returns the answer that the reader has selected, or null.
    QuizQuestionAnswer* getSelectedAnswer() const { return selectedAnswer.get(); }
    bool isRight(const QuizQuestionAnswer& answer) const { return &answer == rightAnswer.get(); }
    bool canReaderAnswer() const;
    void onAnswerTouched(QuizQuestionAnswer& answer);

    void update(float dt) override;

private:
    void alignNumberWithText();
    void addVideo(const Ptr<DTOVideoContainer>& record);
    /// Selects and marks `answer`, and unmarks the previous answer.
    void radioButtonSystem(QuizQuestionAnswer& answer);
    void checkIfCorrectWhenMarked(QuizQuestionAnswer& answer);

    Quiz& quiz;                  ///< owns this question
    Ptr<VideoContainer> video;   ///< only played if the quiz requires right answers; may be null
    Ptr<TextWithNarration> text; ///< null if the book defines none; then `numberText` is null too
    Ptr<Text> numberText;
    /// The distance by which the question text is moved to the right to make space for the number.
    float spaceForNumber = 0;
    Ptr<QuizQuestionAnswer> rightAnswer, selectedAnswer;
    bool answeredCorrectly = false, firstTry = true, waitsForVideo = false;
};

} // namespace pagemoor
