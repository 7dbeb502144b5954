#pragma once

#include "DTO/util/PMEventController.h"
#include "Viewer/book/Book.h"

namespace pagemoor {

/// Opens titles and leads back to the store front, and tells the running book what happens around it. While
/// none runs, every question has a harmless answer and every order does nothing.
class ProductManager : public PMEventListener {
public:
    static ProductManager& sharedInstance();

    /// Begins with the app's own book, of which `run` shows the first page. Without one the screen is white.
    void openStoreFront(const Ptr<DTOProduct>& record);
    void run();
    /// Lets go of the running book, for the end of the program.
    void end();
    /// Null when none runs.
    Book* getBook() const { return book.get(); }

    /// Opens the book in a file, under the name and id that the store has for it. False when there is none in
    /// it; the open one then goes on. The new one comes within the next frames.
    bool openTitle(const std::string& file, const std::string& name, const std::string& id);
    void returnToBookshelf();
    /// Back along the pages of the title, to the store front, and out of the app. It sleeps while one page
    /// gives way to the next.
    void keyBackClicked();

    // --- The page on the screen, for who stands outside the book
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
