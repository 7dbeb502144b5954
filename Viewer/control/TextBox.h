#pragma once

#include "DTO/widget/DTOTextBox.h"
#include "Viewer/control/IFormField.h"
#include "Viewer/item/PageItem.h"
#include "engine/text/EditBox.h"

namespace pagemoor {

/// A box in which the reader can write a line of text.
class TextBox : public PageItem, public IFormField {
public:
    TextBox(Page& page, Ptr<DTOTextBox> record);

    engine::EditBox& getEditBox() const { return *editBox; }
    /// Returns the text in the box. Spaces at the beginning and the end are removed, except from a password.
    std::string getValue() const override;
    void clear() override { editBox->setText(""); }

    DrawnNodes getDrawnNodes() override { return DrawnNodes{editBox.get()}.add(getOrderedItems()); }
    /// An invisible text box ignores touches.
    bool collides(float x, float y) override;
    void onTouchEnded(Point point) override;

private:
    Ptr<engine::EditBox> editBox;
};

} // namespace pagemoor
