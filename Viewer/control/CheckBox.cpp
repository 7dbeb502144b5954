#include "Viewer/control/CheckBox.h"

namespace pagemoor {

CheckBox::CheckBox(Page& page, Ptr<DTOCheckBox> description) : BaseButton(page, std::move(description)) {
    clear();
}

void CheckBox::setChecked(bool check) {
    checked = check;
    keepPressed(checked);
}

void CheckBox::clear() { setChecked(getDTOAs<DTOCheckBox>()->getStartChecked()); }

/// GIVEN: it changes as soon as it is touched, and shows so when the finger leaves.
bool CheckBox::pageitemOnTouchBegan(Point) {
    checked = !checked;
    return true;
}

void CheckBox::onTouchEnded(Point point) {
    const bool counts = point.isFinite() && !hasScrolled();
    setChecked(checked == counts);
}

} // namespace pagemoor
