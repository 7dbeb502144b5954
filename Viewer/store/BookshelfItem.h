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

/// A title, which is a book that the store front offers. It is shown as its icon, which is a small image of
/// the cover. A tap on the icon opens the title, downloads it, or opens the web page on which it is sold.
///
/// The title is invisible until its icon is on the device.
class BookshelfItem : public PageItemContainer,
                      public PMDownloadListener,
                      public PMRequestListener,
                      public PMEventListener {
public:
    BookshelfItem(Page& page, Ptr<DTOBookshelfItem> record, Ptr<DTOBSProduct> product);

    const Ptr<DTOBSProduct>& getProduct() const { return product; }
    /// Sets the index of the title in its `TitleList`. The icons are loaded in the order of this list.
    void setListIndex(std::size_t index) { listIndex = index; }
    /// Returns whether `other` is the same edition of the same title. Another edition has a different icon
    /// and different files.
    bool isSameEdition(const DTOBSProduct& other) const {
        return other.inAppId == product->inAppId && other.bundleName == product->bundleName;
    }
    /// Replaces the information about the title with a newer version from the store.
    void setProduct(Ptr<DTOBSProduct> latest);
    /// Returns whether the title cannot be shown, because its icon could not be loaded or because the reader
    /// can no longer get the title.
    bool hasNothingToShow() const { return (!icon && iconFailed) || !isListedOrDownloaded(); }
    /// Returns whether an older icon or the icon for another device is shown, because the newest icon is not
    /// on the device.
    bool isIconOlder() const { return icon && iconOlder; }
    /// If the icon is missing, requests the icon again in one of the following frames.
    void reloadIcon();
    /// Returns whether the icon was not created yet, because too many titles appeared at the same time.
    bool isIconPostponed() const { return iconPostponed; }
    /// Creates the icon. Returns whether this needed little time, because its image is loaded later, and
    /// because no file had to be downloaded.
    bool createPostponedIcon();
    /// Removes the image of the icon from memory. The icon keeps its size.
    void unloadIcon();
    /// Shows the image of the icon if it is not in memory yet, or not any more. Returns false if the image
    /// must be loaded first. If `mayWait` is true, waits for the image instead.
    bool restoreIcon(bool mayWait);
    const std::string& getIconPath() const { return iconPath; }

    void onEnter() override;
    void update(float dt) override;
    void onApplicationDidEnterForeground() override;
    bool pageitemOnTouchBegan(Point point) override;

    // --- Responses of the store and events of downloads
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override;
    void onDownloadFinished(const DTOProgress& progress) override;
    void onDownloadError(const DTOProgress& progress) override;
    /// Called when a request for a list of files has failed. Shows a message if the files belong to this
    /// title.
    void onDownloadListError(const std::string& id) override;
    void onTimeout(const std::string& id) override;
    void onInternetConnectivityChanged(bool connected) override;

protected:
    /// Called when the reader taps the title. Opens or downloads the title, or opens the web page on which it
    /// is sold. Returns false if the title is not available.
    virtual bool decideOnClickAction();
    virtual bool alreadyDownloadedBook() const;
    /// Returns whether the reader can already buy, download or open the title. The result is false for titles
    /// that will appear soon, although the store lists them. A title on the device is always available.
    bool isAvailable() const;
    /// Returns the folder of the title's book file, with a "/" at the end.
    virtual std::string getResourcesPath() const;
    /// Shows the icon if it is on the device. If the icon is missing or outdated, downloads it.
    virtual void createItemIfNotYetCreated();
    /// Creates the icon from an image file. If `isImageNeeded` is false, the image may be loaded later.
    /// Returns false if the file cannot be used.
    bool showIcon(const std::string& path, bool isImageNeeded = true);
    void handleMissingIcon();
    /// Called when the icon has appeared.
    virtual void onIconShown() {}
    /// Adds the progress bar and the percentage of a download.
    virtual void initDownload();

    bool isDownloading() const;
    /// Returns the price of the separate app that contains only this title, or -1 until the price is known.
    float getStandalonePrice() const { return standalonePrice; }
    Sprite* getIcon() const { return icon.get(); }
    void tintIcon(Color3 color);
    /// Gives the icon its normal colour again, for example after a download.
    virtual void restoreIconColor() { tintIcon({255, 255, 255}); }
    Extent getExtent() const override;
    void showFailureMessage(void (*message)());

private:
    /// Returns whether the title may be visible. A title that the store no longer lists stays visible if it
    /// is on the device.
    bool isListedOrDownloaded() const { return product->isListed || alreadyDownloadedBook(); }
    void updateVisibility();
    void downloadIcon();
    void createConnectionErrorSprite();
    void showProgress(const TitleDownload& title);
    void endDownload();
    void openDownloadedBook();
    /// Must only be called while the device is offline. Returns whether the title needs an update. If so, the
    /// function also shows a message, and the title must not be opened.
    bool hasPendingUpdate() const;
    void loadBook(); ///< opens the book on the device without a check for updates

    Ptr<DTOBSProduct> product;
    Ptr<Sprite> icon;                  ///< null until the image of the icon is on the device
    std::string iconPath;              ///< the full path of the image of the icon
    Ptr<Sprite> connectionErrorSprite; ///< null before the first download, or if the book defines none
    Ptr<PowerGraph> progressBar;
    Ptr<Text> percentageText;
    std::size_t listIndex = 0;
    float standalonePrice = -1;
    int iconDownloadAttemptCount = 0, shownDownloadPercent = -1;
    bool showsDownloadProgress = false, iconFailed = false, iconPostponed = false, iconOlder = false;
};

} // namespace pagemoor
