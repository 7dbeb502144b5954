#pragma once

#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A button that leaves the book, for example for a web page. If the button has a parental gate, an adult
/// must first answer its question, so that no child leaves the book by accident. Without a gate, the book can
/// require that the reader holds the button down for some seconds.
class ParentGatedButton : public BaseButton {
public:
    bool pageitemOnTouchBegan(Point point) override;
    void onButtonPressed() override;
    /// Does the work of the button. Called when the reader may leave the book.
    void onSuccess() override = 0;

protected:
    template <class Description>
    ParentGatedButton(Page& page, Ptr<Description> record)
        : BaseButton(page, record), useTimeLock(record->getUseTimeLock()),
          timeToUnlock(record->getTimeToUnlock()) {}

private:
    const bool useTimeLock;
    const float timeToUnlock;
    std::int64_t touchStartTime = 0; ///< in seconds
};

} // namespace pagemoor
