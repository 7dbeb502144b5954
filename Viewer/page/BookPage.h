#pragma once

#include "DTO/book.h"
#include "DTO/book/DTOVideoPage.h"
#include "Viewer/page/BasePage.h"

#include <map>

namespace pagemoor {

/// An ordinary page, with the buttons that lead on and back. They step through the page's blocks first.
class BookPage : public BasePage {
public:
    BookPage(Book& book, const Ptr<DTOBookPage>& dto);
    void setOptions(const PageOptions& options) override;
    void fitScreen() override;
    /// Null when no button that turns the pages has that id.
    Ptr<engine::Node> findButton(const std::string& id) const;

private:
    enum class Side { Next, Previous };
    /// Does nothing when the book describes no such button.
    void addButton(Side side, void (BookPage::*pressed)());
    /// Null when the book has no such button.
    Ptr<DTOSimpleButton> describe(Side side) const;
    Point positionOf(Side side, const DTOSimpleButton& description, float width) const;

    void callbackNextPage();
    void callbackPreviousPage();
    void callbackFirstPage();
    void callbackBookshelf();
    /// A press steps the first row of blocks that nothing hides. When that is at its end, or there is none,
    /// it changes the page in the next frame.
    void press(Side side, bool showsIndicator, std::function<void()> changePage);

    std::map<std::string, Ptr<engine::Node>> buttons; ///< by their ids
    bool buttonsAct = false;                          ///< not at once: a finger that trembles turns one page
};

/// Lets a video behind the picture show through.
class VideoPage : public BookPage {
public:
    VideoPage(Book& book, const Ptr<DTOVideoPage>& dto) : BookPage(book, dto) { setLayerOpacity(0); }
};

} // namespace pagemoor
