#pragma once

#include "DTO/store/DTOOfflineBookshelf.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/store/TitleList.h"

namespace pagemoor {

/// The store front: a grid with the titles of the store and the titles on the device.
class Vuruzuzor : public TitleList, public PMDownloadListener {
public:
    Vuruzuzor(Page& page, Ptr<DTOBookshelf> record);
    /// Returns the grid that creates the items in the popups of the store, or null. This is the newest grid,
    /// until `becomeCurrentGrid` is called for another grid.
    static Vuruzuzor* getInstance();
    /// Makes `getInstance` return this grid. Must be called before a popup shows a title of this grid.
    void becomeCurrentGrid();

    // --- Titles
    /// Returns the available titles of the last known store list.
    static BSProducts getAvailableProductList();
    /// Returns null if the index is invalid.
    BookshelfScrollItem* getBookshelfItemByIndex(int index) const;
    /// Returns the path of the newest icon on the device, relative to the writable folder, or an empty text
    /// if there is none. Sets `isOlder` to true if the icon belongs to an older version of the title or to
    /// another type of device.
    static std::string getExistentIconPathForProduct(const DTOBSProduct& product, bool& isOlder);
    /// Returns a price with its currency, such as "$1.99". The parameter is the price without a currency.
    static std::string getFormattedPriceForProduct(float price);
    static std::string getFormattedPriceForProduct(const std::string& price);
    /// The SKU (in-app id) of the pack of titles that the store currently offers.
    static std::string currentPackInAppId;

    // --- Items in the popups of the store
    /// Creates the items of a popup that shows `product`, one for each record in `records`. Items for
    /// other languages or devices are omitted.
    static std::vector<Ptr<PageItem>> factoryItems(Page& page, const std::vector<Ptr<DTOPageItem>>& records,
                                                   const Ptr<DTOBSProduct>& product);
    /// Returns null if the item cannot be shown.
    virtual Ptr<PageItem> factoryItem(const Ptr<DTOPageItem>& record, const Ptr<DTOBSProduct>& product);

    // --- Responses of the store
    void onSingleProductListRequestFail(const std::string& message, bool fromCache) override;
    void onAppVersionValidated(bool valid) override;
    void onInternetConnectivityChanged(bool connected) override;

protected:
    /// Creates an item for a popup that shows `product`. `factoryItem` calls this function by default. The
    /// function is static, because some pages have such popups, but no `Vuruzuzor`.
    static Ptr<PageItem> createPopupItem(Page& page, const Ptr<DTOPageItem>& record,
                                         const Ptr<DTOBSProduct>& product);
    Ptr<DTOBookshelfScrollItem> getTitleTemplate() const override;
    PageItemContainer& getTitleContainer() override { return *appsContainer; }
    void positionTitles() override;
    StatusTexts* getStatusTexts() override { return &statusTexts; }

private:
    void addRowSeparator(const BookshelfScrollItem& firstInRow);

    Ptr<PMScrollContainer> appsContainer; ///< null if the book defines no "Apps Container"
    StatusTexts statusTexts;
    std::vector<Ptr<Sprite>> rowSeparators; ///< the lines between the rows
    int failedListRequestCount = 0;
};

/// A grid whose titles, icons and details are stored in folders of the book. It does not use the list of the
/// store.
class OfflineBookshelf : public Vuruzuzor {
public:
    OfflineBookshelf(Page& page, Ptr<DTOOfflineBookshelf> record) : Vuruzuzor(page, std::move(record)) {}

    /// Reads the details of a title from a file. Then notifies all `PMRequestListener` objects, as if the
    /// store had sent the details.
    void requestProductDetails(const DTOBSProduct& product);
    Ptr<PageItem> factoryItem(const Ptr<DTOPageItem>& record, const Ptr<DTOBSProduct>& product) override;

    void onSingleProductListRequestSuccess(const BSProducts&, bool) override {}
    void onSingleProductListRequestFail(const std::string&, bool) override {}

protected:
    BSProducts getKnownProducts() const override { return {}; }
    Ptr<DTOBSProduct> getLatestProduct(const DTOBSProduct&) const override { return nullptr; }
    void populateContainer() override;
    Ptr<BookshelfScrollItem> createBookshelfScrollItem(const Ptr<DTOBookshelfScrollItem>& record,
                                                       const Ptr<DTOBSProduct>& product) override;
};

} // namespace pagemoor
