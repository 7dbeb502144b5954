#pragma once

#include "DTO/store/DTOBookshelfItem.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/text/Text.h"
#include "Viewer/window/PowerGraph.h"
#include "services/catalogue/PMRequestController.h"
#include "services/download/DownloadManager.h"

namespace pagemoor {

/// A title in the store front: its cover, and how far its download has come. As soon as a finger is on it, it
/// is fetched, opened, or looked for where it is sold.
///
/// The cover comes from the store too; until it is here the title cannot be seen.
class BookshelfItem : public PageItemContainer,
                      public PMDownloadListener,
                      public PMRequestListener,
                      public PMEventListener {
public:
    BookshelfItem(Page& page, Ptr<DTOBookshelfItem> look, Ptr<DTOBSProduct> product);

    const Ptr<DTOBSProduct>& getProduct() const { return product; }
    /// How many titles stand before it. Their covers come first.
    void setPlace(std::size_t titlesBefore) { place = titlesBefore; }
    /// Another edition has a cover and files of its own.
    bool isOf(const DTOBSProduct& other) const {
        return other.inAppId == product->inAppId && other.bundleName == product->bundleName;
    }
    /// What the store says of it by now.
    void setProduct(Ptr<DTOBSProduct> latest);
    /// Nothing will be seen of it: its cover was asked for in vain, or nobody can have it any more.
    bool isGone() const { return (!icon && coverFailed) || !isOffered(); }
    void fetchCoverAgain();

    void onEnter() override;
    void update(float dt) override;
    void onApplicationDidEnterForeground() override;
    bool pageitemOnTouchBegan(Point point) override;

    // --- From the store
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onDownloadFinished(const DTOProgress& progress) override;
    void onDownloadError(const DTOProgress& progress) override;
    void onDownloadListError(const std::string& id) override;
    void onTimeout(const std::string& id) override;
    void onInternetConnectivityChanged(bool connected) override;

protected:
    /// Answers whether the title knew what to do with a touch.
    virtual bool decideOnClickAction();
    virtual bool alreadyDownloadedBook() const;
    /// Whether the reader can have it. What the store no longer has stays with whoever has it.
    bool isAvailable() const;
    /// Where the title's book file lies, with a "/" at the end.
    virtual std::string getResourcesPath() const;
    /// Looks for the cover on the device, and fetches it when it is not there.
    virtual void createItemIfNotYetCreated();
    bool showIcon(const std::string& path);
    void iconIsMissing();
    /// The cover has just come.
    virtual void onIconShown() {}
    /// The title is on its way from now on.
    virtual void initDownload();

    bool isDownloading() const;
    /// Of the app that the title is elsewhere; -1 until the store has told it.
    float getStorePrice() const { return storePrice; }
    Sprite* getIcon() const { return icon.get(); }
    void tintIcon(Color3 color);
    /// How the cover looks when nothing happens to it.
    virtual void restoreIcon() { tintIcon({255, 255, 255}); }
    Extent extent() const override;

private:
    /// What is not in the store goes with its files.
    bool isOffered() const { return product->isListed || alreadyDownloadedBook(); }
    void appear();
    void downloadIcon();
    void createConnectionError();
    void showProgress(const TitleDownload& title);
    void endDownload();
    void tellFailure(void (*message)());
    void openDownloadedBook();
    bool hasPendingUpdate() const;
    void loadBook();

    Ptr<DTOBSProduct> product;
    Ptr<Sprite> icon, connectionError; ///< null until there is need of them
    Ptr<PowerGraph> progressBar;
    Ptr<Text> percentage;
    std::size_t place = 0;
    float storePrice = -1;
    int iconDownloads = 0, shownPercent = -1;
    bool showsDownload = false, coverFailed = false;
};

} // namespace pagemoor
