#pragma once

#include "DTO/book.h"
#include "DTO/media/DTOVideoPage.h"
#include "Viewer/page/BasePage.h"

#include <map>

namespace pagemoor {

/// The cover of a book: a page like any other, but the book knows that it starts here.
class BookCover : public BasePage {
public:
    explicit BookCover(const Ptr<DTOBookCover>& dto) : BasePage(dto) {}
};

/// An ordinary page, with the buttons that lead on and back. They step through the page's blocks first.
class BookPage : public BasePage {
public:
    explicit BookPage(const Ptr<DTOBookPage>& dto);
    void setOptions(const PageOptions& options) override;
    /// Null when no button that turns the pages has that id.
    Ptr<engine::Node> findButton(const std::string& id) const;

private:
    enum class Side { Next, Previous };
    /// Does nothing when the book describes no such button.
    void addButton(Side side, void (BookPage::*pressed)());
    Point positionOf(Side side, const DTOSimpleButton& description, float width) const;

    void callbackNextPage();
    void callbackPreviousPage();
    void callbackFirstPage();
    void callbackBookshelf();
    /// A press steps a block or, in the next frame, changes the page.
    void press(Side side, bool showsIndicator, void (*changePage)());
    /// Steps the first block item that can, on the way back the last one. Answers whether there was any.
    static bool stepBlock(std::vector<PageItem*> items, Side side);

    std::map<std::string, Ptr<engine::Node>> buttons; ///< by their ids
};

/// Lets a video behind the picture show through.
class VideoPage : public BookPage {
public:
    explicit VideoPage(const Ptr<DTOVideoPage>& dto) : BookPage(dto) { setLayerOpacity(0); }
};

} // namespace pagemoor
