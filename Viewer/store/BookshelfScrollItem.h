#pragma once

#include "DTO/store/DTOBookshelfScrollItem.h"
#include "Viewer/control/SimpleButton.h"
#include "Viewer/store/BookshelfItem.h"
#include "services/shared/IWSResponse.h"

#include <map>

namespace pagemoor {

class BookshelfPopupController;
class OfflineBookshelf;

/// The ribbon across the icon of a title, which book files call "Stripe". It shows whether the reader can buy
/// or open the title, or whether the title will appear soon. The images usually come from the store.
enum class EStripe { None, Buy, Play, ComingSoon };

/// A title in a list that the reader can scroll. The title reacts when the finger is lifted, and not when the
/// touch begins, because the finger may start to scroll.
///
/// A ribbon on the icon shows whether the title can be bought or opened, or will appear soon. If the reader
/// holds a finger on a downloaded title, the title wobbles and shows a button that removes it from the
/// device. A tap on a title that is not available yet opens a popup with its details.
class BookshelfScrollItem : public BookshelfItem, public IWSResponse {
public:
    BookshelfScrollItem(Page& page, Ptr<DTOBookshelfScrollItem> record, Ptr<DTOBSProduct> product);

    /// Downloads all ribbon images that are missing or damaged. `id` is the id of the item that requests the
    /// downloads.
    static void downloadStripesIfNecessary(const std::string& id);
    /// Shows the ribbon for the current state of the title. Titles that are not available yet become grey.
    void updateStripe();
    /// Returns whether the icon was missing at first and was downloaded while the page was open.
    bool isIconNewlyDownloaded() const { return iconNewlyDownloaded; }
    /// Returns the item that opens the popup with the details of a title, or null if the page has none.
    BookshelfPopupController* findPopupController() const;

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchPressed() override;
    void onTouchEnded(Point point) override;

    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onProductDetailsRequestSuccess(const Ptr<DTOProductDetails>& details) override;
    void onProductDetailsRequestFail(const std::string& message) override;
    void onDownloadFinished(const DTOProgress& progress) override;
    /// Called when a request for a list of files has failed. If the store has refused to send the files of
    /// this title, and the reader has not bought the title, opens a popup in which the reader can buy the
    /// title.
    void onDownloadListError(const std::string& id) override;
    using IWSResponse::onSuccess;
    /// Called when the store has sent the list of titles that belong to the reader's account.
    void onSuccess() override;
    /// Called when the request for the list of the reader's titles has failed.
    void onFailure(const std::string& title, const std::string& message) override;

protected:
    /// Returns the path of a ribbon image in the reader's language. The path is the same on the server and in
    /// the writable folder of the device.
    static std::string getStripeImagePath(EStripe stripe);
    bool decideOnClickAction() override;
    void onIconShown() override;
    void initDownload() override;
    void restoreIconColor() override { updateStripe(); }
    /// Returns the full path of a ribbon image, or an empty text if the image is not on the device.
    virtual std::string findStripeImagePath(EStripe stripe) const;
    virtual void requestDetails();

private:
    /// Returns whether the title has a price and is not on the device. The result is also true if the reader
    /// has already bought the title.
    bool isPaidAndNotDownloaded() const { return !getProduct()->isFree && !alreadyDownloadedBook(); }
    EStripe getCurrentStripe() const;
    /// Returns null if the ribbon cannot be shown.
    Sprite* findOrCreateStripeSprite(EStripe kind);
    void offerPurchase();
    void showDetails();
    void openPopup();
    /// Returns whether the title is on the device, or a lite edition that is stored in the same folder.
    bool canBeUninstalled() const;
    void markItemToUninstall();
    void unmarkItemToUninstall();
    void doUninstallButtonAction();
    void endPress();
    /// Returns whether a touch at `point` still counts as a press of the icon. If the finger has moved too
    /// far since the touch began, the touch does not open the title, even if the list did not scroll.
    bool countsAsPress(Point point) { return !isDragged() && containsPoint(point); }

    std::map<EStripe, Ptr<Sprite>> stripeSprites;
    Ptr<SimpleButton> uninstallButton; ///< null if the book does not define this button
    Ptr<engine::Action> wobbleAction;  ///< null if the title is not marked for removal
    std::int64_t pressStartTime = 0;
    bool looksPressed = false, wasMarkedToUninstall = false, waitingForDetails = false,
         iconNewlyDownloaded = false;
};

/// A title of an `OfflineBookshelf`. The files of the title are part of the book that contains the bookshelf,
/// so the title never has to be downloaded.
class OfflineBookshelfItem : public BookshelfScrollItem {
public:
    OfflineBookshelfItem(Page& page, Ptr<DTOBookshelfScrollItem> record, Ptr<DTOBSProduct> product,
                         OfflineBookshelf& owner);

protected:
    bool alreadyDownloadedBook() const override { return true; }
    std::string getResourcesPath() const override;
    void createItemIfNotYetCreated() override;
    std::string findStripeImagePath(EStripe stripe) const override;
    void requestDetails() override;

private:
    std::string prependTitlesFolder(const std::string& path) const;

    WeakPtr<OfflineBookshelf> owner;
    std::string titlesFolder;
};

} // namespace pagemoor
