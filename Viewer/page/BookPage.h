#pragma once

#include "DTO/book.h"
#include "DTO/book/DTOVideoPage.h"
#include "Viewer/page/BasePage.h"

#include <map>

namespace pagemoor {

/// An ordinary page, which can have a next and a previous button. If the page contains a `PageItemBlock`,
/// which shows several groups of items ("blocks") one after another, the buttons first change the block.
/// After the last or first block, they change the page.
class BookPage : public BasePage {
public:
    BookPage(Book& book, const Ptr<DTOBookPage>& record);
    void setOptions(const PageOptions& options) override;
    void adaptToScreenSize() override;
    /// Returns null if no page button has this id.
    Ptr<engine::Node> findButton(const std::string& id) const;

private:
    enum class Side { Next, Previous };
    /// Does nothing if the book has no button for this side. Returns false if the image of the button was not
    /// found.
    bool addButton(Side side, void (BookPage::*pressed)());
    /// Returns the record of a page button, or null if the book has no button for this side.
    Ptr<DTOSimpleButton> getButtonRecord(Side side) const;
    Point getButtonPosition(Side side, const DTOSimpleButton& record, float width) const;

    void callbackNextPage();
    void callbackPreviousPage();
    void callbackFirstPage();
    void callbackBookshelf();
    /// Called when a page button is pressed. Shows the next or previous block of the first visible
    /// `PageItemBlock`. If there is no further block, calls `changePage` in the next frame.
    void handlePageButtonPress(Side side, bool showsActivityIndicator, std::function<void()> changePage);

    std::map<Side, Ptr<engine::Node>> buttons; ///< the page buttons
    bool buttonsEnabled =
        false; ///< false at first, so that an accidental double touch does not turn two pages
};

/// A page with a transparent background, so that the video behind it is visible.
class VideoPage : public BookPage {
public:
    VideoPage(Book& book, const Ptr<DTOVideoPage>& record) : BookPage(book, record) { setLayerOpacity(0); }
};

} // namespace pagemoor
