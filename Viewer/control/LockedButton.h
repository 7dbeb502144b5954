#pragma once

#include "Viewer/plain/BaseButton.h"
#include "utility/Clock.h"

namespace pagemoor {

/// Opens for a finger that stays down for some seconds, and tells the reader how when it was too short.
class TimeLock {
public:
    explicit TimeLock(float timeToUnlock = 2) : timeToUnlock(timeToUnlock) {}
    void touch() { touchBegan = kiv::util::Clock::seconds(); }
    bool opens() const;

private:
    float timeToUnlock;
    std::int64_t touchBegan = 0; ///< whole seconds of the wall clock
};

/// Leads out of the book. So that no child does it by chance, an adult answers at a gate, or holds the button
/// down where the page has none.
class LockedButton : public BaseButton {
public:
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;
    /// What the button is for.
    void onSuccess() override = 0;

protected:
    template <class Description>
    LockedButton(Page& page, Ptr<Description> dto)
        : BaseButton(page, dto), useTimeLock(dto->getUseTimeLock()), lock(dto->getTimeToUnlock()) {}

private:
    const bool useTimeLock;
    TimeLock lock;
};

} // namespace pagemoor
