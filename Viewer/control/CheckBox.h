#pragma once

#include "DTO/widget/DTOCheckBox.h"
#include "Viewer/control/BaseButton.h"
#include "Viewer/control/IFormField.h"

namespace pagemoor {

/// Yes or no. Its pressed look means yes.
class CheckBox : public BaseButton, public IFormField {
public:
    CheckBox(BasePage& page, Ptr<DTOCheckBox> dto);

    void setChecked(bool checked);
    std::string getValue() const override { return checked ? "true" : "false"; }
    void clear() override;

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchEnded(Point point) override;

private:
    bool checked;
};

} // namespace pagemoor
