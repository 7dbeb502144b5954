#pragma once

#include "DTO/widget/DTOCheckBox.h"
#include "Viewer/control/IFormField.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A check box in a form. It shows its pressed image while it is checked.
class CheckBox : public BaseButton, public IFormField {
public:
    CheckBox(Page& page, Ptr<DTOCheckBox> record);

    void setChecked(bool isChecked);
    std::string getValue() const override { return checked ? "true" : "false"; }
    void clear() override;

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;

private:
    bool checked;
};

} // namespace pagemoor
