#pragma once

#include "DTO/store/DTOOfflineBookshelf.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/store/Shelf.h"

namespace pagemoor {

/// The store front: a grid of the titles in the catalogue, and of those on the device.
class Vuruzuzor : public Shelf, public PMDownloadListener {
public:
    Vuruzuzor(Page& page, Ptr<DTOBookshelf> dto);
    /// The one on the page, of several the one that came forward last; null when there is none.
    static Vuruzuzor* getInstance();
    /// Popups tell of one of its titles from now on.
    void comeForward();

    // --- Titles
    /// Those of the last known catalogue that can be had.
    static BSProducts getAvailableProductList();
    /// Null for an index that no title has.
    BookshelfScrollItem* getBookshelfItemByIndex(int index) const;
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

    // --- Answers of the store
    void onSingleProductListRequestFail(const std::string& message, bool fromCache) override;
    void onAppVersionValidated(bool valid) override;
    void onInternetConnectivityChanged(bool connected) override;

protected:
    /// What every grid does with most descriptions, and a page that has none.
    static Ptr<PageItem> createItem(Page& page, const Ptr<DTOPageItem>& description,
                                    const Ptr<DTOBSProduct>& product);
    Ptr<DTOBookshelfScrollItem> getLook() const override;
    PageItemContainer& getFrame() override { return *appsContainer; }
    void layOut() override;
    ListTexts* getTexts() override { return &texts; }

private:
    void addSeparator(const BookshelfScrollItem& first);

    Ptr<PMScrollContainer> appsContainer; ///< null when the description has none
    ListTexts texts;
    std::vector<Ptr<Sprite>> separators; ///< of its rows
    int failedRequests = 0;
};

/// The same grid without a store: catalogue, covers and titles lie in folders of the app. The store's own
/// list is another one.
class OfflineBookshelf : public Vuruzuzor {
public:
    OfflineBookshelf(Page& page, Ptr<DTOOfflineBookshelf> dto) : Vuruzuzor(page, std::move(dto)) {}

    /// They come on the store-request bus, as from the store.
    void requestProductDetails(const DTOBSProduct& product);
    Ptr<PageItem> factoryItem(const Ptr<DTOPageItem>& description, const Ptr<DTOBSProduct>& product) override;

    void onSingleProductListRequestSuccess(const BSProducts&, bool) override {}
    void onSingleProductListRequestFail(const std::string&, bool) override {}

protected:
    BSProducts getKnownProducts() const override { return {}; }
    Ptr<DTOBSProduct> getLatest(const DTOBSProduct&) const override { return nullptr; }
    void populateContainer() override;
    Ptr<BookshelfScrollItem> createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& look,
                                                       const Ptr<DTOBSProduct>& product) override;
};

} // namespace pagemoor
