#include "Viewer/control/LockedButton.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/util/PMUtil.h"
#include "Viewer/book/Page.h"
#include "utility/Clock.h"

namespace pagemoor {

bool LockedButton::pageitemOnTouchBegan(Point point) {
    touchBegan = kiv::util::Clock::seconds();
    return BaseButton::pageitemOnTouchBegan(point);
}

void LockedButton::onButtonPressed() {
    const auto held = float(kiv::util::Clock::seconds() - touchBegan);
    !useTimeLock || held > timeToUnlock ? onSuccess() : openingFailed();
}

void LockedButton::openingFailed() {
    auto messages = getBook().getTextDictionaryLang();
    PMUtil::messageBox(messages->getBOOKSHELF_LOCKED_MESSAGE(), messages->getBOOKSHELF_LOCKED_TITLE());
}

} // namespace pagemoor
