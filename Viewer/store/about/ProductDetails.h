#pragma once

#include "DTO/store/DTOAppFeaturesView.h"
#include "DTO/store/DTOBookshelfProductDescription.h"
#include "DTO/store/DTOBookshelfProductDetails.h"
#include "DTO/store/DTOBookshelfScreenshotScroll.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/scroll/ItemScroll.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/store/StoreNotices.h"
#include "Viewer/text/Text.h"
#include "services/catalogue/PMRequestController.h"
#include "services/download/PMDownloadController.h"

/// Items that show the details of a title in a popup of the store. They first show the information that is
/// already on the device. Images are added when they have been downloaded.
namespace pagemoor {

class OfflineBookshelf;

/// Shows the icon, the name and the price of a title.
class BookshelfProductDetails : public PageItem, public PMRequestListener, public PMEventListener {
public:
    BookshelfProductDetails(Page& page, Ptr<DTOBookshelfProductDetails> record, Ptr<DTOBSProduct> product);

    void onPriceSuccesfullyRequestedFromStore(const std::string& id, float amount) override;
    void onApplicationDidEnterForeground() override;
    std::vector<PageItem*> getOrderedItems() override;

protected:
    /// Returns the full path of the icon, or an empty text if there is none.
    virtual std::string findIconPath() const;
    const DTOBSProduct& getProduct() const { return *product; }

private:
    void addIcon();

    Ptr<DTOBSProduct> product;
    std::string sku; ///< the id under which the store sells the title
    Ptr<Sprite> icon;
    /// Null if the book does not define them. `price` is also null if its record is meant for another
    /// language, country or device.
    Ptr<Text> price, title;
};

/// Shows the icon, the name and the price of a title in an `OfflineBookshelf`.
class OfflineBookshelfProductDetails : public BookshelfProductDetails {
public:
    OfflineBookshelfProductDetails(Page& page, Ptr<DTOBookshelfProductDetails> record,
                                   Ptr<DTOBSProduct> product, std::string titlesFolder)
        : BookshelfProductDetails(page, std::move(record), std::move(product)),
          titlesFolder(std::move(titlesFolder)) {}

protected:
    std::string findIconPath() const override {
        return getPathInTitlesFolder(titlesFolder, getProduct().iconPath);
    }

private:
    std::string titlesFolder;
};

/// A text with the name, the subtitle and the description of a title. The reader can scroll it.
class BookshelfProductDescription : public PageItemContainer {
public:
    BookshelfProductDescription(Page& page, Ptr<DTOBookshelfProductDescription> record,
                                Ptr<DTOBSProduct> product);

private:
    void addText(const DTOProductDetails& details);

    Ptr<PMScrollContainer> textContainer;
};

/// A row of screenshots from a title. The screenshots are sorted by their file names, even if they are
/// downloaded in another order.
class BookshelfScreenshotScroll : public PageItem, public PMDownloadListener, public IPopupItem {
public:
    BookshelfScreenshotScroll(Page& page, Ptr<DTOBookshelfScreenshotScroll> record,
                              Ptr<DTOBSProduct> product);

    void onDownloadListSuccessfullyRequested(const std::string& id, const std::string& folder,
                                             const BSDownloads& files) override;
    void onDownloadFinished(const DTOProgress& progress) override;
    void onDownloadError(const DTOProgress& progress) override;
    void onDownloadListError(const std::string& id) override;
    std::vector<PageItem*> getOrderedItems() override { return {scroll.get()}; }

    void onPopupClose() override { hide(); }
    void onPopupOpen() override { hide(); }
    void onPopupClosed() override { hide(); }
    /// Called when the popup has opened. Shows the screenshots, and repeats a failed download.
    void onPopupOpened() override;
    /// Called when the popup switches to the window that contains this item.
    void onPopupChanged() override { showAfterDelay(); }
    void restoreToOriginal() override { hide(); }

protected:
    /// Requests the list of the screenshots.
    virtual void requestScreenshots();
    /// Returns the full path of a screenshot, or an empty text if it is not on the device yet.
    virtual std::string findScreenshotPath(const std::string& file) const;
    const DTOBSProduct& getProduct() const { return *product; }
    std::string getRequestId() const { return "ss_" + product->productId; }

private:
    struct Screenshot {
        std::string file;
        Ptr<Sprite> sprite; ///< null until the file is on the device
    };
    void addScreenshots();
    void addScreenshot(Screenshot& screenshot);
    void hide();
    void showAfterDelay();

    Ptr<DTOBSProduct> product;
    Ptr<ItemScroll> scroll; ///< null if the book does not define it
    std::vector<Screenshot> screenshots;
    bool hasDownloadFailed = false; ///< whether the list or a screenshot could not be downloaded
};

class OfflineBookshelfScreenshotScroll : public BookshelfScreenshotScroll {
public:
    OfflineBookshelfScreenshotScroll(Page& page, Ptr<DTOBookshelfScreenshotScroll> record,
                                     Ptr<DTOBSProduct> product, std::string titlesFolder)
        : BookshelfScreenshotScroll(page, std::move(record), std::move(product)),
          titlesFolder(std::move(titlesFolder)) {}

protected:
    void requestScreenshots() override;
    std::string findScreenshotPath(const std::string& file) const override { return file; }

private:
    std::string titlesFolder;
};

/// A row of images that show what a title offers.
class AppFeaturesView : public PageItem, public PMDownloadListener {
public:
    AppFeaturesView(Page& page, Ptr<DTOAppFeaturesView> record, Ptr<DTOBSProduct> product);
    void onDownloadFinished(const DTOProgress& progress) override;

private:
    void addFeature(const std::string& file);

    std::vector<std::string> missingFiles;
    int nextX = 0;
};

} // namespace pagemoor
