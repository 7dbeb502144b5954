#include "DTO/action/DTOActionParameter.h"
#include "DTO/action/DTOActionRegister.h"
#include "DTO/store/DTOConnectionStatus.h"
#include "DTO/widget/DTOCheckBox.h"
#include "DTO/widget/DTOForm.h"
#include "DTO/widget/DTOTextBox.h"
#include "tests/viewer/PageTest.h"

using namespace pagemoor;
using kiv::util::make;
using testing::Contains;
using testing::HasSubstr;

namespace {

class Accounts : public PageTest {
protected:
    /// Sends a form with these text boxes and a check box for the terms. Returns the calls to Java that
    /// follow.
    std::vector<std::string> sendRegistration(const std::vector<std::string>& lines, bool agrees) {
        auto form = make<DTOForm>();
        form->setId("form");
        auto action = make<DTOActionRegister>();
        action->setId("register");
        action->setDelayToExecuteActionOnFail(0);
        auto parameter = [&](int index, const char* kind) {
            auto p = make<DTOActionParameter>();
            p->setIndex(index);
            p->setFormItem(kind);
            action->addToParameters(p);
        };
        for (const auto& text : lines) {
            auto line = make<DTOTextBox>();
            line->setText(text);
            parameter(int(form->getFields().size()), "Text Box");
            form->addToFields(line);
        }
        auto terms = make<DTOCheckBox>();
        terms->setStartChecked(agrees);
        form->addToCheckOptions(terms);
        parameter(int(lines.size()), "Text Box"); // ignored, because the field with this index is a check box
        parameter(int(lines.size()), "Check Box");
        form->addToDtoActionList(action);
        items = {form};
        showPage();
        java.takeJavaCalls();
        findPageItem("form")->forceRunActionById("register");
        runFrames(5);
        return java.takeJavaCalls();
    }
};

TEST_F(Accounts, AreRegisteredOnlyWithACompleteForm) {
    using Lines = std::vector<std::string>;
    const struct {
        Lines lines;
        bool agrees;
        const char* call;
    } forms[] = {
        {{"Ann", "Lee", "ann@example.org", "hunter2", "7", "12", "1980"}, true, "registerUser((secret)"},
        {{"Ann", "Lee", "ann@example.org ", "hunter2", "7", "12", "1980 "}, true, "registerUser((secret)"},
        {{"Ann", "Lee", "ann@example.org", "hunter2", "7", "12", "80"}, true, "birthdate"},
        {{"Ann", "Lee", "ann@example.org", "hunter2", "7", "12", "1980"}, false, "gree"},
        {{"Ann", "", "ann@example.org", "hunter2", "7", "12", "80"}, false, "fill them all in"},
        {{"Ann"}, true, "fill them all in"},
    };
    for (const auto& form : forms)
        EXPECT_THAT(sendRegistration(form.lines, form.agrees), Contains(HasSubstr(form.call)));
}

TEST_F(Accounts, ShowTheStatusOfTheConnection) {
    auto status = make<DTOConnectionStatus>();
    status->setId("status");
    status->setConnectedImagePath("engine/data/blocks.png");
    status->setDisconnectedImagePath("engine/data/palette.png");
    items = {status};
    showPage();
    auto shown = [] {
        std::string pictures;
        for (const auto& picture : findPageItem("status")->getChildren())
            pictures += picture->isVisible() ? '1' : '0';
        return pictures;
    };
    EXPECT_EQ(shown(), "10");
    java.changeSettings(R"({"offline": true})");
    java.deliverResponsesToApp();
    EXPECT_EQ(shown(), "01");
    ProductManager::sharedInstance().end(); // a deleted page must not receive the next event
    engine::Director::shared().end();
    java.changeSettings(R"({"offline": false})");
    java.deliverResponsesToApp();
}

} // namespace
