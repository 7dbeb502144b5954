#pragma once

#include "DTO/media/DTORecordingItemWithPageSelector.h"
#include "Viewer/media/StoryRecorder.h"

namespace pagemoor {

/// An item that lets the reader record the narration of the current page.
class RecordingItem : public PageItem {
public:
    RecordingItem(Page& page, Ptr<DTORecordingItem> record);

    std::vector<PageItem*> getOrderedItems() override { return {recordingPanel.get()}; }

protected:
    /// Prepares the recording of the current page.
    void onEnterRunningBook() override;

    Ptr<MicRecording> recordingPanel; ///< null if the book defines no "Mic Recording"
};

/// An item that lets the reader record the narration of all pages of the story, without leaving the current
/// page.
class RecordingItemWithPageSelector : public RecordingItem, public StoryRecorder {
public:
    RecordingItemWithPageSelector(Page& page, Ptr<DTORecordingItemWithPageSelector> record);
    std::vector<PageItem*> getOrderedItems() override;

protected:
    void onEnterRunningBook() override { goToPage(getStoryPage()); }
    void goToPage(int pageIndex) override;
    bool isLastPage(int pageIndex) const override;

private:
    void onNextPageButton() { callbackNextPage(); }

    Ptr<SimpleButton> nextPageButton;
};

} // namespace pagemoor
