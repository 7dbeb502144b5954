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

/// An answer to be touched. It has two looks more than other buttons: right and wrong.
class QuizQuestionAnswer : public BaseButton {
public:
    QuizQuestionAnswer(Page& page, Ptr<DTOQuizQuestionAnswer> dto, QuizQuestion& question);

    void setMarkedSprite(bool marked);
    void showVerdict(bool right);

    void onEnter() override;
    Looks getLooks() override { return BaseButton::getLooks().add(words.get()); }
    bool pageitemOnTouchBegan(Point point) override;
    /// It counted when the finger came.
    void onTouchEnded(Point) override {}

private:
    QuizQuestion& question;                       ///< has this answer as its child
    Ptr<engine::Sprite> correctImage, wrongImage; ///< null when missing
    Ptr<TextWithNarration> words;                 ///< null when missing
};

/// A question with its number and its answers.
class QuizQuestion : public PageItemContainer {
public:
    QuizQuestion(Page& page, Ptr<DTOQuizQuestion> dto, Quiz& quiz);

    void setQuestionNumber(int number);
    /// Null before the reader has chosen.
    QuizQuestionAnswer* getMarkedAnswer() const { return markedAnswer.get(); }
    bool isRight(const QuizQuestionAnswer& answer) const { return &answer == rightAnswer.get(); }
    bool canAnswer() const;
    void onAnswerTouched(QuizQuestionAnswer& answer);

    void update(float dt) override;

private:
    void letNumberFollow();
    void addVideo(const Ptr<DTOVideoContainer>& description);
    /// One answer at a time is marked.
    void radioButtonSystem(QuizQuestionAnswer& answer);
    void checkIfCorrectWhenMarked(QuizQuestionAnswer& answer);

    Quiz& quiz;                  ///< has this question as its child
    Ptr<VideoContainer> video;   ///< shown to whoever knew the answer; null when missing
    Ptr<TextWithNarration> text; ///< null when missing, like the number
    Ptr<Text> number;
    Point numberOffset;
    Ptr<QuizQuestionAnswer> rightAnswer, markedAnswer;
    bool answered = false, firstTry = true, waitsForVideo = false;
};

} // namespace pagemoor
