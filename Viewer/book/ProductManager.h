#pragma once

#include "Viewer/book/Product.h"
#include "services/RunningBook.h"
#include "utility/PMEventController.h"

namespace pagemoor {

class PhysicsManager;

/// The one door to the running book: starts it at launch, opens titles and leads back to the store front, and
/// answers for the book whatever the rest of the viewer asks. Without a running book every question has a
/// harmless answer and every order does nothing.
class ProductManager : public PMEventListener, public RunningBook {
public:
    static ProductManager& sharedInstance();
    /// The name under which the store front runs.
    static constexpr const char* storeFront = "Vuruzuzor";

    // --- Books
    void run();
    /// Lets go of the running book, for the end of the program.
    void end() { product = nullptr; }
    /// False when there is no file or no book in it; the open book then goes on.
    bool openFile(const std::string& path);
    void returnToBookshelf(int pageIndex);
    bool isStoreFront() const { return productName == storeFront; }
    Product* getProduct() const { return product.get(); }

    // --- Pages
    void goToPage(int index, bool fromNavigationItem, bool pushOnHistory);
    void goToNextPage();
    void goToPreviousPage();
    void reloadPage();
    BasePage* getCurrentPage() const { return product ? product->getCurrentPage() : nullptr; }
    int getCurrentPageIndex() const { return product ? product->getCurrentPageIndex() : -1; }
    int getPageCount() const { return product ? product->getPageCount() : 0; }
    bool hasNextPage() const { return product && product->hasNextPage(); }
    bool hasPreviusPage() const { return product && product->hasPreviusPage(); }
    bool currentPageIsLastPage() const { return product && product->currentPageIsLastPage(); }
    PageStatus getPageStatus() const { return product ? product->getPageStatus() : PageStatus::Cover; }
    PageOptions getPageOptions() const { return product ? product->getPageOptions() : PageOptions(); }
    void signalLoadingFinished();
    void scheduleSamePage();
    void callbackGoNextPage();
    void initializeNewBook();
    void deleteOldBook();

    // --- The reader's choices and the book's settings
    std::string getLanguage() const override { return product ? product->getLanguage() : std::string(); }
    void setLanguage(const std::string& code);
    void setOptionsNarration(ENarration option);
    ENarration getOptionsNarration() const { return getPageOptions().narration; }
    /// Where the reader's own recording of this page lies.
    std::string getCustomNarrationFilePath() const;
    float getVolumeSlider() const { return product ? product->volumeSlider : 0; }
    bool getInitializeActions() const { return product && product->getInitializeActions(); }
    bool getEnablePageNavigations() const { return product && product->enablePageNavigations; }
    void setEnablePageNavigations(bool enable);
    bool getUpdateShowOrder() const { return product && product->updateShowOrder; }
    void setUpdateShowOrder(bool update);
    Ptr<DTOTextDictionaryLang> getTextDictionaryLang() const override;
    std::string getProductId() const override { return productId; }
    const std::vector<std::shared_ptr<FontDefinition>>& getFontDefinitionsArray() const;
    /// The number of the next copy of a repeated area.
    int takeNumberForUDID();
    void removeAllTexturesExceptFromTemplatePage();

    // --- Items that still enter; at 0 the page is loaded
    void increasePageItemCount() { ++pageItemCount; }
    void decreasePageItemCount() { --pageItemCount; }
    int getPageItemCount() const { return pageItemCount; }
    void clearPageItemCount() { pageItemCount = 0; }
    void pageFinishedLoading();

    // --- Pages that are shown once in a run
    void pushBackInRunnedPages(const DTOPage& page);
    bool findInRunnedPages(const DTOPage& page) const;

    void handleAppDidEnterBackground();
    void handleAppDidEnterForeground();

    void onBookChanged(DTOProduct* book) override;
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

    std::string productName, productId;
    /// Of the page on the screen; null between pages.
    PhysicsManager* currentPhysicsManager = nullptr;

private:
    ProductManager();
    ~ProductManager() override { RunningBook::install(nullptr); }
    /// Something on it was edited.
    void rebuildPage();

    Ptr<Product> product;
    std::vector<std::string> runnedPages;
    int pageItemCount = 0;
};

} // namespace pagemoor
