#pragma once

#include "DTO/media/DTORecordingItemWithPageSelector.h"
#include "Viewer/media/StoryRecorder.h"

namespace pagemoor {

/// Lets the reader record the narration of the page that it lies on.
class RecordingItem : public PageItem {
public:
    RecordingItem(Page& page, Ptr<DTORecordingItem> dto);

    std::vector<PageItem*> getOrderedItems() override { return {recording.get()}; }

protected:
    /// Chooses the page that is recorded first.
    void begin() override;

    Ptr<MicRecording> recording; ///< null when the description has none
};

/// Lets the reader record the narration of every page from one place.
class RecordingItemWithPageSelector : public RecordingItem, public StoryRecorder {
public:
    RecordingItemWithPageSelector(Page& page, Ptr<DTORecordingItemWithPageSelector> dto);
    std::vector<PageItem*> getOrderedItems() override;

protected:
    void begin() override { goToPage(getStoryPage()); }
    void goToPage(int pageIndex) override;
    bool isLastPage(int pageIndex) const override;

private:
    void onNextPageButton() { callbackNextPage(); }

    Ptr<SimpleButton> nextPageButton;
};

} // namespace pagemoor
