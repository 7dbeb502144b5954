#pragma once

#include "DTO/text/DTOText.h"
#include "Viewer/media/MicRecording.h"
#include "Viewer/media/PageSelector.h"
#include "Viewer/text/Text.h"

namespace pagemoor {

/// Takes the reader through the pages of the story to record them one after the other: it shows the text of a
/// page, and what is then recorded is that page's narration.
class StoryRecorder : public PageSelectorDelegate {
public:
    void onSelectPage(int pageIndex) override;
    /// Through the selector, when there is one.
    void callbackNextPage();
    /// Writes down where a text of the first format hangs (`Text::writeHang`), for the style in which a story
    /// is shown, whose pages have more lines or fewer: it is placed by its top from then on. False for any
    /// other text.
    static bool writeHang(Page& page, DTOText& style);

protected:
    /// Texts and selectors are made for this page.
    explicit StoryRecorder(Page& page) : page(page) {}
    /// The microphone may be null. The style is copied; texts are shown in it on `parent`.
    void initStory(Ptr<MicRecording> microphone, const std::vector<Ptr<DTOPageSelector>>& selectors,
                   const Ptr<DTOText>& textStyle, int firstPage);
    int getStoryPage() const { return storyPage; }
    void setStoryPage(int pageIndex) { storyPage = pageIndex; }
    PageSelector* getPageSelector() const { return selector.get(); }
    Text* getPageText() const { return text.get(); }

    /// Answers whether the page has a text; without one everything stays as it is.
    bool showPage(int pageIndex, engine::Node& parent);
    virtual void goToPage(int pageIndex) = 0;
    /// Of the story, which then begins again. The book's last page is its end in any case.
    virtual bool isLastPage(int pageIndex) const = 0;

private:
    Page& page;
    Ptr<MicRecording> microphone;
    Ptr<PageSelector> selector;
    Ptr<DTOText> style;
    Ptr<Text> text; ///< null until a page is shown
    int firstPage = 0, storyPage = 0;
};

} // namespace pagemoor
