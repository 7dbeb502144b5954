#include "Viewer/control/CheckBox.h"

namespace pagemoor {

CheckBox::CheckBox(Page& page, Ptr<DTOCheckBox> record) : BaseButton(page, std::move(record)) { clear(); }

void CheckBox::setChecked(bool isChecked) {
    checked = isChecked;
    setAlwaysPressed(checked);
}

void CheckBox::clear() { setChecked(getDTOAs<DTOCheckBox>()->getStartChecked()); }

/// Compatibility: existing books expect that the value changes when a touch begins. The image changes only
/// when the finger is lifted.
bool CheckBox::pageitemOnTouchBegan(Point) {
    checked = !checked;
    return true;
}

void CheckBox::onTouchEnded(Point point) {
    const bool counts = point.isFinite() && !wasContentScrolledByTouch();
    setChecked(checked == counts);
}

} // namespace pagemoor
