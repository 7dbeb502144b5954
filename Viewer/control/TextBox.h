#pragma once

#include "DTO/widget/DTOTextBox.h"
#include "Viewer/control/IFormField.h"
#include "Viewer/item/PageItem.h"
#include "engine/text/EditBox.h"

namespace pagemoor {

/// A line for the reader to write on.
class TextBox : public PageItem, public IFormField {
public:
    TextBox(Page& page, Ptr<DTOTextBox> dto);

    engine::EditBox& getEditBox() const { return *editBox; }
    /// What it shows, whatever its description had in mind. Blanks around it are slips, but in a password.
    std::string getValue() const override;
    void clear() override { editBox->setText(""); }

    Looks getLooks() override { return Looks{editBox.get()}.add(getOrderedItems()); }
    /// Nobody writes on what he does not see.
    bool collides(float x, float y) override;
    void onTouchEnded(Point point) override;

private:
    Ptr<engine::EditBox> editBox;
};

} // namespace pagemoor
