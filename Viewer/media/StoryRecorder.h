#pragma once

#include "DTO/text/DTOText.h"
#include "Viewer/media/MicRecording.h"
#include "Viewer/media/PageSelector.h"
#include "Viewer/text/Text.h"

namespace pagemoor {

/// Guides the reader through the pages of a story to record their narration. It shows the text of a page, and
/// prepares the microphone for the narration of this page.
class StoryRecorder : public PageSelectorDelegate {
public:
    void onSelectPage(int pageIndex) override;
    /// Goes to the next page of the story, and stops a running recording. After the last page, continues with
    /// the first page.
    void callbackNextPage();
    /// Called when a book is converted from the first version of the file format. In this version, a text is
    /// not displayed exactly at its stored position. Stores the displayed position in `textStyle`. Returns
    /// false if `textStyle` is not the "Text Style" of a story recorder.
    static bool saveDisplayedTextPosition(Page& page, DTOText& textStyle);

protected:
    /// `page` is the page that contains the recorder.
    explicit StoryRecorder(Page& page) : page(page) {}
    /// `panel` may be null. Uses only the first of the `selectors` that matches the reader's language
    /// and country. The texts of all pages are displayed in a copy of `textStyle`.
    void initStory(Ptr<MicRecording> panel, const std::vector<Ptr<DTOPageSelector>>& selectors,
                   const Ptr<DTOText>& textStyle, int firstIndex);
    int getStoryPage() const { return storyPage; }
    void setStoryPage(int pageIndex) { storyPage = pageIndex; }
    PageSelector* getPageSelector() const { return selector.get(); }
    Text* getPageText() const { return text.get(); }

    /// Shows the text of a page in `parent`. Returns false and changes nothing if the page has no text.
    bool showPage(int pageIndex, engine::Node& parent);
    virtual void goToPage(int pageIndex) = 0;
    /// Returns whether the story ends with this page. After the last page of the story, the recorder
    /// continues with the first page. The last page of the book always ends the story, independent of this
    /// function.
    virtual bool isLastPage(int pageIndex) const = 0;

private:
    Page& page;
    Ptr<MicRecording> microphone;
    Ptr<PageSelector> selector;
    Ptr<DTOText> pageTextStyle;
    Ptr<Text> text; ///< null until a page is shown
    int firstPage = 0, storyPage = 0;
};

} // namespace pagemoor
