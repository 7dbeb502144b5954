#pragma once

#include "DTO/store/DTOBookshelfScrollItem.h"
#include "Viewer/control/SimpleButton.h"
#include "Viewer/store/BookshelfItem.h"
#include "services/shared/IWSResponse.h"

#include <map>

namespace pagemoor {

class BookshelfPopupController;
class OfflineBookshelf;

/// What a touch will do with a title. Each has a ribbon, which the store brings.
enum class EStripe { None, Buy, Play, Soon };

/// A title that may lie in something that scrolls: it acts when the finger leaves it. A ribbon on the cover
/// says what that will do. Held for a while, a title on the device wobbles and offers to be removed. A title
/// that cannot be had yet opens a popup that tells about it.
class BookshelfScrollItem : public BookshelfItem, public IWSResponse {
public:
    BookshelfScrollItem(Page& page, Ptr<DTOBookshelfScrollItem> look, Ptr<DTOBSProduct> product);

    /// Fetches the ribbons that are not on the device yet, or cannot be read, for the item with this id.
    static void downloadStripesIfNecessary(const std::string& id);
    /// Shows the ribbon that is right now, and greys what is not there yet.
    void updateStripe();
    /// The cover was not on the device, and came while the page was open.
    bool hasDownloadedIcon() const { return iconDownloaded; }
    /// Of the popup that tells about titles; null when the page has none.
    BookshelfPopupController* findController() const;

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchPressed() override;
    void onTouchEnded(Point point) override;

    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onProductDetailsRequestSuccess(const Ptr<DTOProductDetails>& details) override;
    void onProductDetailsRequestFail(const std::string& message) override;
    void onDownloadFinished(const DTOProgress& progress) override;
    /// What the store gives only to who has bought it can be bought in the popup, or where that leads.
    void onDownloadListError(const std::string& id) override;
    /// What the account holds is known anew, or is not.
    using IWSResponse::onSuccess;
    void onSuccess() override;
    void onFailure(const std::string& title, const std::string& message) override;

protected:
    /// Where the ribbons of a language lie, in the store as below the writable folder.
    static std::string getStripePath(EStripe stripe);
    bool decideOnClickAction() override;
    void onIconShown() override;
    void initDownload() override;
    void restoreIcon() override { updateStripe(); }
    /// The whole path of a ribbon's picture; "" when it is not on the device.
    virtual std::string findStripe(EStripe stripe) const;
    virtual void requestDetails();

private:
    /// A title with a price that is not on the device.
    bool isToBePaid() const { return !getProduct()->isFree && !alreadyDownloadedBook(); }
    EStripe getCurrentStripe() const;
    /// Null while its picture is not on the device.
    Sprite* findOrMakeStripe(EStripe stripe);
    void offer();
    void showDetails();
    void openPopup();
    bool isOnDevice() const;
    void markItemToUninstall();
    void unmarkItemToUninstall();
    void doUninstallButtonAction();
    void endPress();
    /// A finger that strays on a cover does not open it, whether the shelf moved or not.
    bool isPress(Point point) { return !strayed && isUnder(point); }

    std::map<EStripe, Ptr<Sprite>> stripes;
    Ptr<SimpleButton> uninstallButton; ///< null when not described
    Ptr<engine::Action> wobbling;      ///< null unless the title is marked
    std::int64_t pressStart = 0;
    Point pressPoint;
    bool strayed = false, pressed = false, justUnmarked = false, waitingForDetails = false,
         iconDownloaded = false;
};

/// A title of the `OfflineBookshelf`. It is always there.
class OfflineBookshelfItem : public BookshelfScrollItem {
public:
    OfflineBookshelfItem(Page& page, Ptr<DTOBookshelfScrollItem> look, Ptr<DTOBSProduct> product,
                         OfflineBookshelf& owner);

protected:
    bool alreadyDownloadedBook() const override { return true; }
    std::string getResourcesPath() const override;
    void createItemIfNotYetCreated() override;
    std::string findStripe(EStripe stripe) const override;
    void requestDetails() override;

private:
    std::string inBucket(const std::string& path) const;

    WeakPtr<OfflineBookshelf> owner;
    std::string bucket;
};

} // namespace pagemoor
