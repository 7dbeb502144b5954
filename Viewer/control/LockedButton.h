#pragma once

#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// Leads out of the book. So that no child does it by chance, an adult answers at a gate. Where the page has
/// none, he may have to hold the button down for some seconds.
class LockedButton : public BaseButton {
public:
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;
    /// What the button is for.
    void onSuccess() override = 0;

protected:
    template <class Description>
    LockedButton(Page& page, Ptr<Description> dto)
        : BaseButton(page, dto), useTimeLock(dto->getUseTimeLock()), timeToUnlock(dto->getTimeToUnlock()) {}

private:
    const bool useTimeLock;
    const float timeToUnlock;
    std::int64_t touchBegan = 0; ///< whole seconds of the wall clock
};

} // namespace pagemoor
