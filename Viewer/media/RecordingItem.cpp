#include "Viewer/media/RecordingItem.h"

#include "DTO/util/PMUtil.h"
#include "Viewer/book/Page.h"

namespace pagemoor {

RecordingItem::RecordingItem(Page& page, Ptr<DTORecordingItem> record) : PageItem(page, record) {
    auto panel = record->getMicRecording();
    if (!panel) return;
    recordingPanel = make<MicRecording>(getPage(), panel);
    recordingPanel->setPosition(Point{float(panel->getPositionX()), float(panel->getPositionY())} +
                                Point{float(record->getPositionX()), float(record->getPositionY())});
    addChild(recordingPanel, recordingPanel->getDepth());
}

void RecordingItem::onEnterRunningBook() {
    if (recordingPanel) recordingPanel->prepareToRecordPage(getBook().getCurrentPageIndex());
}

// --- Recording all pages

namespace {

/// Returns the first page with a text, beginning with the page `from`. Returns page 1 if there is none.
int findPageWithText(const Book& book, int from) {
    constexpr int firstPage = 1;
    for (int page = std::max(firstPage, from); page < book.getPageCount(); ++page)
        if (!book.getTextStringForPage(page).empty()) return page;
    return firstPage;
}

} // namespace

RecordingItemWithPageSelector::RecordingItemWithPageSelector(Page& page,
                                                             Ptr<DTORecordingItemWithPageSelector> record)
    : RecordingItem(page, record), StoryRecorder(page) {
    initStory(recordingPanel, record->getPageSelector(), record->getTextStyle(),
              findPageWithText(page.getBook(), 1));
    // The recording begins with the first page of the story. If earlier pages contain a text, for example an
    // introduction, they are recorded last.
    setStoryPage(findPageWithText(page.getBook(), page.getBook().getDTO()->getInitialStoryPageIndex()));
    if (auto next = record->getNextPageButton()) {
        nextPageButton = make<SimpleButton>(getPage(), next);
        nextPageButton->setCallback(this, &RecordingItemWithPageSelector::onNextPageButton);
        addChild(nextPageButton, nextPageButton->getDepth());
    }
    if (auto* selector = getPageSelector()) addChild(selector, selector->getDepth());
}

std::vector<PageItem*> RecordingItemWithPageSelector::getOrderedItems() {
    return {nextPageButton.get(), recordingPanel.get(), getPageSelector(), getPageText()};
}

void RecordingItemWithPageSelector::goToPage(int pageIndex) {
    if (!showPage(pageIndex, *this))
        PMUtil::messageBox("This page does not contain text, is not possible to record", "Error");
}

bool RecordingItemWithPageSelector::isLastPage(int pageIndex) const {
    const int last = getDTOAs<DTORecordingItemWithPageSelector>()->getLastStoryIndex();
    return last != -1 && pageIndex >= last;
}

} // namespace pagemoor
