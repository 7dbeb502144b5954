#pragma once

#include "DTO/store/DTOOfflineBookshelf.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/store/BookshelfScrollItem.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "services/shared/NetworkStatusInterface.h"

namespace pagemoor {

/// The store front: a grid of the titles in the catalogue, and of those on the device. It shows the first
/// list that it gets, mostly the one of the last visit, and keeps it while the page is open, so that nothing
/// moves under the reader's finger. Until the store has answered it asks again.
class Vuruzuzor : public PageItemContainer,
                  public PMDownloadListener,
                  public PMRequestListener,
                  public InAppPurchaseEventListener,
                  public IConnectionHandler {
public:
    Vuruzuzor(Page& page, Ptr<DTOBookshelf> dto);
    /// The one on the page; null when there is none.
    static Vuruzuzor* getInstance();

    // --- Titles
    /// Those of the last known catalogue that can be had.
    static BSProducts getAvailableProductList();
    /// Null for an index that no title has.
    BookshelfScrollItem* getBookshelfItemByIndex(int index) const;
    /// Lets titles appear one after the other, as their covers come.
    void checkItemsVisibility();
    /// The newest cover on the device, below the writable folder, and whether it is one of an older version;
    /// "" when there is none.
    static std::string getExistentIconPathForProduct(const DTOBSProduct& product, bool& isOlder);
    static std::string getFormattedPriceForProduct(float price);
    static std::string getFormattedPriceForProduct(const std::string& price);
    /// Of the pack that is on offer.
    static std::string currentPackInAppId;

    // --- What a popup shows of a title
    /// Leaves out what is not meant for this reader.
    static std::vector<Ptr<PageItem>> factoryItems(Page& page,
                                                   const std::vector<Ptr<DTOPageItem>>& descriptions,
                                                   const Ptr<DTOBSProduct>& product);
    /// Null for what cannot be shown.
    virtual Ptr<PageItem> factoryItem(const Ptr<DTOPageItem>& description, const Ptr<DTOBSProduct>& product);

    void onEnter() override;

    // --- Answers of the store
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override;
    void onSingleProductListRequestFail(const std::string& message, bool fromCache) override;
    void onAppVersionValidated(bool valid) override;
    void onProductListChanged() override;
    void handleConnectionChanged(bool reachable) override;
    void onInternetConnectivityChanged(bool connected) override;

protected:
    /// Without a grid on the page.
    static Ptr<PageItem> createItem(Page& page, const Ptr<DTOPageItem>& description,
                                    const Ptr<DTOBSProduct>& product);
    /// Those of the last visit: they are there with the page.
    virtual BSProducts getKnownProducts() const;
    /// Asks for the catalogue.
    virtual void populateContainer();
    virtual Ptr<BookshelfScrollItem> createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& look,
                                                               const Ptr<DTOBSProduct>& product);

private:
    void fillAppsOnContainerFromLeftToRightTopToBottom(const BSProducts& products);
    void addSeparator(const BookshelfScrollItem& first);

    Ptr<PMScrollContainer> appsContainer; ///< null when the description has none
    ListTexts texts;
    std::vector<Ptr<BookshelfScrollItem>> gridItems;
    bool hasList = false;
    int failedRequests = 0;
};

/// The same grid without a store: catalogue, covers and titles lie in folders of the app.
class OfflineBookshelf : public Vuruzuzor {
public:
    OfflineBookshelf(Page& page, Ptr<DTOOfflineBookshelf> dto) : Vuruzuzor(page, std::move(dto)) {}

    /// They come on the store-request bus, as from the store.
    void requestProductDetails(const DTOBSProduct& product);
    Ptr<PageItem> factoryItem(const Ptr<DTOPageItem>& description, const Ptr<DTOBSProduct>& product) override;

protected:
    BSProducts getKnownProducts() const override { return {}; }
    void populateContainer() override;
    Ptr<BookshelfScrollItem> createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& look,
                                                       const Ptr<DTOBSProduct>& product) override;
};

} // namespace pagemoor
