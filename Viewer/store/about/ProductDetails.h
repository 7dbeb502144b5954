#pragma once

#include "DTO/store/DTOAppFeaturesView.h"
#include "DTO/store/DTOBookshelfProductDescription.h"
#include "DTO/store/DTOBookshelfProductDetails.h"
#include "DTO/store/DTOBookshelfScreenshotScroll.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/scroll/ItemScroll.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/store/StoreSigns.h"
#include "Viewer/text/Text.h"
#include "services/catalogue/PMRequestController.h"
#include "services/download/PMDownloadController.h"

/// What a popup of the store tells about a title. Each shows what is known when it is made; pictures follow
/// as they come.
namespace pagemoor {

class OfflineBookshelf;

/// Its cover, its name and what it costs.
class BookshelfProductDetails : public PageItem, public PMRequestListener, public PMEventListener {
public:
    BookshelfProductDetails(Page& page, Ptr<DTOBookshelfProductDetails> look, Ptr<DTOBSProduct> product);

    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onApplicationDidEnterForeground() override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    /// The whole path of the cover; "" when there is none.
    virtual std::string findIcon() const;
    const DTOBSProduct& getProduct() const { return *product; }

private:
    void addIcon();

    Ptr<DTOBSProduct> product;
    std::string sku; ///< under which it is sold
    Ptr<Sprite> icon;
    Ptr<Text> price, title; ///< null when not described
};

/// The same from the folders of an `OfflineBookshelf`.
class OfflineBookshelfProductDetails : public BookshelfProductDetails {
public:
    OfflineBookshelfProductDetails(Page& page, Ptr<DTOBookshelfProductDetails> look,
                                   Ptr<DTOBSProduct> product, std::string bucket)
        : BookshelfProductDetails(page, std::move(look), std::move(product)), bucket(std::move(bucket)) {}

protected:
    std::string findIcon() const override { return pathInBucket(bucket, getProduct().iconPath); }

private:
    std::string bucket;
};

/// Its name, its second line and what it is about, in a text that can be scrolled.
class BookshelfProductDescription : public PageItemContainer {
public:
    BookshelfProductDescription(Page& page, Ptr<DTOBookshelfProductDescription> look,
                                Ptr<DTOBSProduct> product);

private:
    void addText(const DTOProductDetails& details);

    Ptr<PMScrollContainer> textContainer;
};

/// Pictures of its pages, side by side, in the order of their names however they come.
class BookshelfScreenshotScroll : public PageItem, public PMDownloadListener, public IPopupItem {
public:
    BookshelfScreenshotScroll(Page& page, Ptr<DTOBookshelfScreenshotScroll> look, Ptr<DTOBSProduct> product);

    void onDownloadListSuccessfullyRequested(const std::string& id, const std::string& folder,
                                             const BSDownloads& files) override;
    void onDownloadFinished(const DTOProgress& progress) override;
    void onDownloadError(const DTOProgress& progress) override;
    void onDownloadListError(const std::string& id) override;
    std::vector<PageItem*> getOrderedItems() override { return {scroll.get()}; }

    void onPopupClose() override { hide(); }
    void onPopupOpen() override { hide(); }
    void onPopupClosed() override { hide(); }
    /// The same popup opens again for the same title, and what did not come before may come now.
    void onPopupOpened() override;
    void onPopupChanged() override { showSoon(); }
    void restoreToOriginal() override { hide(); }

protected:
    /// Asks for the list of pictures.
    virtual void requestScreenshots();
    /// The whole path of a picture; "" when it has still to come.
    virtual std::string findScreenshot(const std::string& file) const;
    const DTOBSProduct& getProduct() const { return *product; }
    std::string getRequestId() const { return "ss_" + product->productId; }

private:
    struct Screenshot {
        std::string file;
        Ptr<Sprite> sprite; ///< null until it is here
    };
    void addScreenshots();
    void addScreenshot(Screenshot& screenshot);
    void hide();
    void showSoon();

    Ptr<DTOBSProduct> product;
    Ptr<ItemScroll> scroll; ///< null when not described
    std::vector<Screenshot> screenshots;
    bool hasFailed = false; ///< the list, or a picture
};

class OfflineBookshelfScreenshotScroll : public BookshelfScreenshotScroll {
public:
    OfflineBookshelfScreenshotScroll(Page& page, Ptr<DTOBookshelfScreenshotScroll> look,
                                     Ptr<DTOBSProduct> product, std::string bucket)
        : BookshelfScreenshotScroll(page, std::move(look), std::move(product)), bucket(std::move(bucket)) {}

protected:
    void requestScreenshots() override;
    std::string findScreenshot(const std::string& file) const override { return file; }

private:
    std::string bucket;
};

/// Pictures of what it offers, in a row.
class AppFeaturesView : public PageItem, public PMDownloadListener {
public:
    AppFeaturesView(Page& page, Ptr<DTOAppFeaturesView> look, Ptr<DTOBSProduct> product);
    void onDownloadFinished(const DTOProgress& progress) override;

private:
    void addFeature(const std::string& file);

    std::vector<std::string> missing;
    int nextX = 0;
};

} // namespace pagemoor
