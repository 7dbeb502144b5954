/*
 * Records each touch in a lock, which can then hold back the button's action.
 */
#include "Viewer/control/LockedButton.h"

#include "services/shared/RunningBook.h"

namespace pagemoor {

bool TimeLock::opens() const {
    // The comparison is strict: with `timeToUnlock` at 3, a difference of 3 still shows the
    // message.
    if (float(kiv::util::Clock::seconds() - touchBegan) > timeToUnlock) return true;
    showMessage(&Texts::getBOOKSHELF_LOCKED_TITLE, &Texts::getBOOKSHELF_LOCKED_MESSAGE);
    return false;
}

bool LockedButton::pageitemOnTouchBegan(Point point) {
    lock.touch();
    return BaseButton::pageitemOnTouchBegan(point);
}

void LockedButton::onButtonPressed() {
    if (!useTimeLock || lock.opens()) onSuccess();
}

} // namespace pagemoor
