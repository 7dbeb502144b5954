#include "desktop/MessageBox.h"
#include "engine/scene/Director.h"

#include <gmock/gmock.h>

using desktop::MessageBox;
using engine::Point;
using testing::ElementsAre;

namespace {

TEST(Dialogs, AreShownOneAfterTheOther) {
    auto& director = engine::Director::shared();
    director.setWindowSize({1363, 768});
    director.setDesignSize({1363, 768}, engine::ResolutionPolicy::ShowAll);
    std::vector<std::string> answers;
    auto answer = [&](std::string box) {
        return [&answers, box](int button) { answers.push_back(box + std::to_string(button)); };
    };
    MessageBox::open("a", std::string(400, 'x') + " one two\nthree", {"Yes", "No"}, answer("a"));
    std::string story;
    while (story.size() < 3000) story += "and then ";
    MessageBox::open("b", story, {"OK"}, answer("b"));
    MessageBox::open("c", "", {}, answer("c"));

    MessageBox* first = MessageBox::getOpen();
    Point no = first->convertToWorldSpace({first->getContentSize().width / 2 + 60, 70});
    first->touchBegan(no);
    first->touchEnded({0, 0});
    EXPECT_EQ(MessageBox::getOpen(), first);
    first->touchBegan(no);
    first->touchEnded(no);
    EXPECT_TRUE(MessageBox::getOpen()->getParent()) << "the second box must be visible";
    EXPECT_LT(MessageBox::getOpen()->getContentSize().height, 768);
    for (const auto& label : MessageBox::getOpen()->getChildren())
        EXPECT_LT(label->getContentSize().width, MessageBox::getOpen()->getContentSize().width);
    MessageBox::getOpen()->pressLastButton();
    MessageBox::getOpen()->pressFirstButton(); // has no effect, because the third dialog has no button
    EXPECT_THAT(answers, ElementsAre("a1", "b0"));
    EXPECT_NE(MessageBox::getOpen(), nullptr);
    MessageBox::removeAll();
    director.end();
}

} // namespace
