#include "engine/text/EditBox.h"
#include "tests/engine/Stage.h"

namespace engine {
namespace {

struct Listener : Node, EditBoxDelegate {
    std::string heard;
    std::function<void(EditBox&)> onChange;
    void editBoxEditingDidBegin(EditBox&) override { heard += "begin "; }
    void editBoxEditingDidEnd(EditBox&) override { heard += "end "; }
    void editBoxTextChanged(EditBox& box, const std::string& text) override {
        heard += text + " ";
        if (onChange) onChange(box);
    }
    void editBoxReturn(EditBox&) override { heard += "return "; }
};

struct EditBoxes : Stage {
    Ptr<Listener> listener = make<Listener>();
    Ptr<EditBox> box = make<EditBox>(Size(200, 40));
    RecordingServices* services = new RecordingServices;

    EditBoxes() {
        Services::install(std::unique_ptr<Services>(services));
        box->setDelegate(listener.get());
        box->setPosition({100, 100});
        addNode(box);
    }
    ~EditBoxes() override { Services::install(nullptr); }

    void tap(Point world) {
        using Phase = TouchDispatcher::Phase;
        Point p = Director::shared().convertToView(world);
        TouchDispatcher::shared().dispatch(Phase::Began, {{1, p}});
        TouchDispatcher::shared().dispatch(Phase::Ended, {{1, p}});
    }
    std::string heard() { return std::exchange(listener->heard, ""); }
};

TEST_F(EditBoxes, opensByATouchTakesWhatIsTypedAndClosesByReturn) {
    box->setMaxLength(4);
    box->setPlaceholder("Name");
    tap({400, 300});
    EXPECT_FALSE(EditBox::getOpen());
    tap({150, 110});
    ASSERT_TRUE(box->isOpen());
    EXPECT_EQ(services->textInput->title, "Name");
    EXPECT_EQ(services->textInput->maxLength, 4);

    box->insertText("éő");
    box->insertText("ab\ncd");
    EXPECT_EQ(box->getText(), "éőab"); // the limit counts characters, not bytes
    box->moveCaret(-2);
    box->deleteBackward();
    box->deleteForward();
    box->insertText("x");
    EXPECT_EQ(heard(), "begin éő éőab éab éb éxb ");
    box->pressReturn();
    EXPECT_EQ(heard(), "end return ");
    EXPECT_FALSE(services->textInput);
    EXPECT_FALSE(EditBox::getOpen());
}

TEST_F(EditBoxes, anOpenOneAsksForTheKeyboardAgainWhenTouched) {
    tap({150, 110});
    box->insertText("7");
    services->textInput.reset(); // the keyboard was closed without a response
    tap({150, 110});
    ASSERT_TRUE(services->textInput);
    EXPECT_EQ(services->textInput->text, "7");
    EXPECT_EQ(heard(), "begin 7 ");
}

TEST_F(EditBoxes, closesWhenTheReaderLeavesIt) {
    auto other = make<EditBox>(Size(50, 20));
    addNode(other);
    for (auto& leave : std::initializer_list<std::function<void()>>{
             [&] {
                 tap({500, 400});
             },
             [&] {
                 tap({10, 10});
             },
             [&] { other->open(); }, [&] { box->setEnabled(false), box->setEnabled(true); },
             [&] { box->removeFromParent(); }}) {
        box->open();
        heard();
        leave();
        EXPECT_FALSE(box->isOpen());
        EXPECT_EQ(heard(), "end ");
    }
}

TEST_F(EditBoxes, onlyShownAndEnabledOnesOpen) {
    scene->setVisible(false);
    tap({150, 110});
    scene->setVisible(true);
    box->setEnabled(false);
    tap({150, 110});
    box->open();
    box->setEnabled(true);
    box->setTouchEnabled(false);
    tap({150, 110});
    EXPECT_FALSE(EditBox::getOpen());
    box->open();
    EXPECT_TRUE(box->isOpen());
}

TEST_F(EditBoxes, theListenerMayChangeItCloseItAndRemoveIt) {
    box->open();
    listener->onChange = [](EditBox& b) { b.setText("7"); };
    box->insertText("7a");
    EXPECT_EQ(box->getText(), "7");

    listener->onChange = [&](EditBox& b) {
        b.removeFromParent();
        box = nullptr;
    };
    heard();
    EditBox::getOpen()->answer("12");
    EXPECT_EQ(heard(), "12 end ");
    EXPECT_FALSE(EditBox::getOpen());
}

TEST_F(EditBoxes, aDeadListenerHearsNothing) {
    listener = nullptr;
    box->open();
    box->answer("text");
    EXPECT_EQ(box->getText(), "text");
}

} // namespace
} // namespace engine
