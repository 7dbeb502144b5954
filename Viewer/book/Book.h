#pragma once

#include "DTO/book/DTOPageTransition.h"
#include "Viewer/book/Product.h"
#include "engine/Scene.h"

namespace pagemoor {

class DTOMemoryGame;
class DTOPuzzle;

/// The running book. A page change shows a still picture first and builds the new page in the next frame,
/// when the old one is gone; then the page turns or slides in, and the way back is noted.
class Book : public Product {
public:
    Book();

    void run() override;
    void goToPage(int index, bool fromNavigationItem) override;
    void goToNextPage() override;
    void goToPreviousPage() override;
    void reloadPage() override;
    void scheduleSamePage() override;
    void callbackGoNextPage() override;
    void loadBook(const std::string& folder) override;
    void initializeNewBook() override;
    void deleteOldBook() override { bookLoading = false; }
    void setLanguage(const std::string& code) override;
    void removeAllTexturesExceptFromTemplatePage() override;

    /// The first of the page that is shown, or null.
    Ptr<DTOMemoryGame> getMemoryGameForPage() const;
    Ptr<DTOPuzzle> getPuzzleForPage() const;

    /// What is shown when there is no book: white.
    static Ptr<engine::Scene> emptyScene();

    void onBookModified() override;
    void onPageChanged(const DTOPage& page) override;
    void onModeChanged(EMode mode) override;

private:
    void fitScreen();
    void initializeBook();
    void loadBookSettings();
    void loadTemplatePagesSpriteSheets();
    void unloadTemplatePagesSpriteSheets();
    bool isToSkip(const DTOPage& description) const;
    Ptr<BasePage> pageWithDTO(const Ptr<DTOPage>& description);
    static Ptr<BasePage> factoryPage(const Ptr<DTOPage>& description);
    bool isPhotoPageWithoutCamera(int index) const;
    /// Null for a page that is to be skipped.
    Ptr<BasePage> nextPageToShow(int index);
    /// The transition of the page that goes; null when it has none.
    Ptr<DTOPageTransition> releaseCurrentPage();
    void showPage(Ptr<BasePage> page);
    void noPageLeft();
    void endWaiting();
    engine::Transition chooseTransition();

    /// Of the template pages: they stay loaded from page to page.
    std::vector<std::string> templateSheetPaths, templateTextureFiles;
    int lastShownPageIndex = -1; ///< -1 until this book has shown one
};

} // namespace pagemoor
