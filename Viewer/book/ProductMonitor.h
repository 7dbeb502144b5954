#pragma once

#include "DTO/book/DTOProduct.h"
#include "DTO/book/DTOTemplatePage.h"
#include "utility/Geometry.h"
#include "utility/PMEventController.h"

#include <string>
#include <vector>

namespace pagemoor {

/// Knows which book is open and in which mode the program runs, for every part that wants to ask without
/// holding the book itself. Learns it from the event bus.
class ProductMonitor : public PMEventListener {
public:
    static ProductMonitor& Get();

    const kiv::util::Ptr<DTOProduct>& getBook() const { return book; }
    void setBook(kiv::util::Ptr<DTOProduct> b) { book = std::move(b); }

    EMode getMode() const { return mode; }
    bool getIsDesign() const { return mode == EMode::Design; }
    bool getIsConversion() const { return mode == EMode::Conversion; }
    bool getIsExecution() const { return mode == EMode::Execution; }
    bool getIsAutomatedTest() const { return mode == EMode::AutomatedTest; }

    const std::string& getCurrentPageId() const { return currentPageId; }
    const std::string& getLanguage() const { return language; }
    /// Empty without a book.
    std::vector<kiv::util::Ptr<DTOTemplatePage>> getDtoTemplatePages() const;
    /// Null for an index outside the book.
    kiv::util::Ptr<DTOPage> getPageByIndex(int index) const;
    /// The current page for an empty id. Never loads a page to look into it.
    kiv::util::Ptr<DTOPage> getPage(const std::string& pageId) const;
    /// -1 when no page has the id.
    int getPageIndex(const std::string& pageId) const;
    bool pageItemExistsOnPage(DTOPage& page, DTOPageItem& item) const;

    // --- For makers of books
    const std::string& getSelectedPageItemId() const { return selectedPageItemId; }
    /// On the current page if it is there, else anywhere in the book.
    kiv::util::Ptr<DTOPageItem> getSelectedPageItem() const;
    bool getShowBorders() const { return showBorders; }
    void toggleShowBorders() { showBorders = !showBorders; }
    /// Whether a running page shows what fingers hit.
    bool isShowShapes() const { return showShapes; }
    void setShowShapes(bool show) { showShapes = show; }
    /// How the page on the screen is looked at. It remembers that in its description.
    void setDesignZoom(float zoom);
    void setDesignPan(float x, float y);
    void pan(float dx, float dy);
    /// Shows it as on a screen of that shape.
    void updateItemContainerZoom(float width, float height);
    /// A place on the screen as items are placed, in whole numbers, and back. Without a page it is the same.
    int getDesignPositionX(float x, float y) const;
    int getDesignPositionY(float x, float y) const;
    kiv::math::Point convertItemsPointToWorldPoint(kiv::math::Point point) const;

    /// The page on the screen has entered and is ready to be read.
    bool isPageReady() const { return pageReady; }
    void setPageReady(bool ready) { pageReady = ready; }

    void onBookChanged(DTOProduct* changed) override { book = changed; }
    void onBookLanguageChanged(const std::string& code) override;
    void onLocaleChanged(const std::string& code) override;
    void onPageChanged(DTOPage* page) override;
    /// The book remembers what is selected.
    void onPageItemSelected(DTOPageItem* item) override;
    void onActionSelected() { selectedPageItemId.clear(); }
    void onModeChanged(EMode m) override { mode = m; }

private:
    kiv::util::Ptr<DTOProduct> book;
    EMode mode = EMode::Design;
    std::string currentPageId, selectedPageItemId, language = "EN-US";
    bool showBorders = true, showShapes = false;
    bool pageReady = false;
};

} // namespace pagemoor
