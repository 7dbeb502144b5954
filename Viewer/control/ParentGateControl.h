#pragma once

#include "DTO/widget/DTOParentGateControl.h"
#include "Viewer/control/TextBox.h"
#include "Viewer/popup/IPopupItem.h"

namespace pagemoor {

class BaseButton;
class Sprite;
class Text;

/// The question of a parental gate, and the text box for its answer. The question is a calculation whose
/// operands are written as words. The right answer is accepted as soon as it is typed. After a wrong
/// answer with two digits, a new question appears.
class ParentGateControl : public TextBox, public engine::EditBoxDelegate, public IPopupItem {
public:
    ParentGateControl(Page& page, Ptr<DTOParentGateControl> record);
    ~ParentGateControl() override;

    /// Shows a new question and empties the text box.
    void updateTextComponent();
    void okPressed();

    void editBoxEditingDidBegin(engine::EditBox& box) override;
    void editBoxTextChanged(engine::EditBox& box, const std::string& text) override;
    void editBoxEditingDidEnd(engine::EditBox& box) override;
    void editBoxReturn(engine::EditBox& box) override;
    void onPopupOpen() override { updateTextComponent(); }
    void onPopupOpened() override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    bool usesMultiplication() const;
    void generateRandomDigits();
    std::string getQuestion() const;
    bool validateParentGateField(const std::string& text) const;
    void onSuccess();
    void tintFrame(Color3 color);
    void tintFrameIfWrong(const std::string& answer);

    Ptr<Text> digitsText;
    Ptr<Sprite> frame;
    Ptr<BaseButton> okButton;
    std::vector<std::string> digitWords;
    int operands[2] = {0, 0}, correctAnswer = 0;
};

} // namespace pagemoor
