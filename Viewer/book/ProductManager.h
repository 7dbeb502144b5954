#pragma once

#include "DTO/util/PMEventController.h"
#include "Viewer/book/Book.h"

namespace pagemoor {

/// Opens and closes books. Forwards events to the open book. The events come from the app, and from the page
/// designer, in which authors edit a book. If no book is open, the events are not forwarded.
class ProductManager : public PMEventListener {
public:
    static ProductManager& sharedInstance();

    /// Opens the store front, which is the app's own book. `run` then shows its first page, or a white screen
    /// if there is no store front.
    void openStoreFront(const Ptr<DTOProduct>& record);
    void run();
    /// Closes the open book at the end of the program.
    void end();
    /// Returns null if no book is open.
    Book* getBook() const { return book.get(); }

    /// Opens a book file. `name` and `id` are the values that the store uses for the book. If the book cannot
    /// be read, the function returns false, and the current book stays open. Otherwise, the new book appears
    /// a few frames later.
    bool openTitle(const std::string& file, const std::string& name, const std::string& id);
    /// Closes the open book and opens the store front.
    void returnToBookshelf();
    /// Handles the back key. Returns to the previous page in the history. If there is none, returns to the
    /// store, or leaves the app if the store is already open. During a page change, the key has no effect.
    void keyBackClicked();

    // --- The current page, for code that has no access to the `Book` object
    Page* getCurrentPage() const { return book ? book->getCurrentPage() : nullptr; }
    int getCurrentPageIndex() const { return book ? book->getCurrentPageIndex() : -1; }

    void handleAppDidEnterBackground();
    void handleAppDidEnterForeground();

    void onBookLanguageChanged(const std::string& code) override;
    void onLocaleChanged(const std::string& code) override;
    void onBookModified(DTOProduct* book) override;
    void onPageChanged(DTOPage* page) override;
    void onPageModified(DTOPage* page) override;
    void onBlockChanged(DTOPageItemBlock* block, int index) override;
    void onPageItemModified(DTOPageItem* item) override;
    void onPageItemAdded(DTOPageItem* item) override;
    void onPageItemReordened(DTOPageItem* item, DTOPageItem* other) override;
    void onPageItemRemoved(const std::string& pageId, const std::string& itemId) override;
    void onResolutionChanged() override;
    void onModeChanged(EMode mode) override;

private:
    void rebuildPage();

    Ptr<Book> book;
};

} // namespace pagemoor
