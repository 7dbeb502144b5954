#pragma once

#include "DTO/widget/DTOTextBox.h"
#include "Viewer/control/IFormField.h"
#include "Viewer/item/PageItem.h"
#include "engine/text/EditBox.h"

namespace pagemoor {

/// A line for the reader to write on.
class TextBox : public PageItem, public engine::EditBoxDelegate, public IFormField {
public:
    TextBox(BasePage& page, Ptr<DTOTextBox> dto);

    engine::EditBox& getEditBox() const { return *editBox; }
    std::string getValue() const override { return value; }
    void clear() override;

    bool collides(float x, float y) override;
    void onTouchEnded(Point point) override;
    void editBoxTextChanged(engine::EditBox& box, const std::string& text) override;
    void editBoxReturn(engine::EditBox& box) override;

private:
    Ptr<engine::EditBox> editBox;
    std::string value;
};

} // namespace pagemoor
