#include "Viewer/control/ParentGatedButton.h"

#include "services/shared/RunningBook.h"
#include "utility/Clock.h"

namespace pagemoor {

bool ParentGatedButton::pageitemOnTouchBegan(Point point) {
    touchStartTime = kiv::util::Clock::seconds();
    return BaseButton::pageitemOnTouchBegan(point);
}

void ParentGatedButton::onButtonPressed() {
    if (!useTimeLock || float(kiv::util::Clock::seconds() - touchStartTime) > timeToUnlock)
        return onSuccess();
    showMessage(&Texts::getBOOKSHELF_LOCKED_TITLE, &Texts::getBOOKSHELF_LOCKED_MESSAGE);
}

} // namespace pagemoor
