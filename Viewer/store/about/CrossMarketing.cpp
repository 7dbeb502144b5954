/*
 * Advertises a randomly chosen campaign through an icon that opens a popup with a banner and links
 * to other titles. The controller picks the campaign, gets the main icon from the device or by
 * download, and only then creates the popup. The popup first lists its images in linkedImages with
 * their positions, then shows each one as soon as its file is there. Downloads are requested with
 * the ID of the requesting item, and onDownloadFinished uses it to sort out reports meant for
 * others.
 */
#include "Viewer/store/about/CrossMarketing.h"

#include "DTO/util/BookFolder.h"
#include "Viewer/control/UrlButton.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupWindow.h"
#include "Viewer/text/Text.h"
#include "services/catalogue/DBInterface.h"
#include "services/download/DownloadManager.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"
#include "utility/Log.h"
#include "utility/Random.h"
#include "utility/TimeMeasure.h"

namespace pagemoor {

using kiv::util::Random;

namespace {

constexpr float pageWidth = 1024;

const DBInterface& getDatabase() { return DBInterface::sharedInstance(); }
std::string language() { return RunningBook::shared().getLanguage(); }

/// Returns the path of a file that belongs to a title, relative to the writable folder.
std::string getTitleFilePath(const std::string& productId, const std::string& name) {
    std::string folder = getDatabase().getResourcesFolder(productId);
    return folder + (folder.ends_with('/') ? "" : "/") + name;
}

} // namespace

// --- Icon

CrossMarketingController::CrossMarketingController(Page& page, Ptr<DTOCrossMarketingController> record)
    : PageItem(page, std::move(record)) {
    setContentSize({20, 20});
    scheduleOnce("getCampaignInfo", 0, [this](float) { getCampaignInfo(); });
}

void CrossMarketingController::getCampaignInfo() {
    PMTimeMonitor time("[TIME_MONITOR] getCampaignList");
    auto campaigns = getDatabase().getCampaignList();
    kiv::util::log::Log::WriteInfo("Data found for " + std::to_string(campaigns.size()) + " campaigns. ");
    // Draws without putting back: each pass removes one campaign, so the loop ends even if none of
    // them has details and a main title.
    while (!campaigns.empty() && !campaign) {
        auto drawn = campaigns.begin() + Random::nextIntegerBelow(int(campaigns.size()));
        if ((*drawn)->details && !(*drawn)->details->mainProductId.empty()) campaign = (*drawn)->details;
        // Has to come last, because erase makes `drawn` invalid.
        campaigns.erase(drawn);
    }
    if (!campaign || !getDatabase().getProductByProductId(campaign->mainProductId, language())) return;
    const std::string icon = getTitleFilePath(campaign->mainProductId, "Cross Marketing/Main Icon.png");
    if (!PMResourceManager::fileAlreadyInDevice(icon))
        return DownloadManager::sharedInstance().downloadFile(icon, getId(), true);
    addPopup(icon);
    // Compatibility: existing books expect that "Action When Icon Created" runs only if the image of the icon
    // was already on the device, and not after a download.
    runActionById(getDTOAs<DTOCrossMarketingController>()->getActionWhenIconCreated());
}

void CrossMarketingController::onDownloadFinished(const DTOProgress& progress) {
    // addPopup dereferences `campaign`, and the test of `popup` keeps a repeated report from
    // creating a second one.
    if (campaign && !popup && progress.download->downloadId == getId())
        addPopup(progress.download->destinationPath);
}

void CrossMarketingController::addPopup(const std::string& icon) {
    auto looks = getDTOAs<DTOCrossMarketingController>()->getPopupTemplate();
    if (looks.empty()) return;
    auto look = looks.front()->backup();
    look->setImageReleasedFilePath(PMResourceManager::getFilePath(icon));
    const WritableFolderAccess reach;
    popup = make<CrossMarketingPopup>(getPage(), look, *campaign);
    setContentSize(popup->getContentSize());
    addChild(popup, popup->getDepth());
}

std::vector<PageItem*> CrossMarketingController::getOrderedItems() { return {popup.get()}; }

// --- Popup

CrossMarketingPopup::CrossMarketingPopup(Page& page, Ptr<DTOCrossMarketingPopup> record,
                                         const DTOCampaignDetails& campaign)
    : SinglePMPopupDelegate(page, record) {
    if (!getPopup() || getPopup()->getWindows().empty() || !record->getScrollTemplate()) return;
    scroll = make<PMScrollContainer>(getPage(), record->getScrollTemplate());
    getPopup()->getWindows().front()->addItem(scroll);

    const std::string banner = "Cross Marketing/" + language() + "/Banner.png";
    // The banner must stay the first entry, because show recognises it by this position. Its y is
    // the upper edge of the view until show subtracts the height of the image.
    linkedImages.push_back(
        {getTitleFilePath(campaign.mainProductId, banner), "", "", {0, scroll->getViewSize().height}});
    auto ids = campaign.productIds;
    if (campaign.shuffle) Random::shuffle(ids);
    // Inserted after shuffling, so that the main title stays in front.
    if (record->getUseMainIcon()) ids.insert(ids.begin(), campaign.mainProductId);
    // The timer needs its own copy of `ids`, because the local variable is gone when it runs.
    scheduleOnce("addProducts", 0, [this, ids](float) { addProductImages(ids); });
}

void CrossMarketingPopup::addProductImages(std::vector<std::string> productIds) {
    auto look = getDTOAs<DTOCrossMarketingPopup>();
    const int columns = std::max(1, look->getIconsPerLine());
    // With an offset of 24 and 4 icons per line, a cell is (1024 - 24) / 4 = 250 wide.
    const float cell = (pageWidth - float(look->getIconOffsetX())) / float(columns);
    const float first = scroll->getViewSize().height - float(look->getSpaceBetweenBannerAndLines()) -
                        float(look->getVerticalOffset());
    int index = 0;
    for (const auto& id : productIds) {
        auto product = getDatabase().getProductByProductId(id, language());
        if (!product) continue;
        const int line = index / columns, column = index++ % columns;
        linkedImages.push_back({getTitleFilePath(id, "Icon.png"),
                                product->storeUrl,
                                product->details ? product->details->title : "",
                                {float(look->getIconOffsetX()) + float(column) * cell,
                                 first - float(line + 1) * (cell + float(look->getSpaceBetweenLines()))}});
    }
    for (auto& link : linkedImages)
        if (PMResourceManager::fileAlreadyInDevice(link.file))
            show(link);
        else
            DownloadManager::sharedInstance().downloadFile(link.file, getId(), true);
}

void CrossMarketingPopup::onDownloadFinished(const DTOProgress& progress) {
    if (progress.download->downloadId != getId()) return;
    // Does not stop at the first match, because two entries can name the same file, for example if
    // the main title is also among the other titles of the campaign.
    for (auto& link : linkedImages)
        if (link.file == progress.download->downloadFile && !link.shown) show(link);
}

void CrossMarketingPopup::show(LinkedImage& link) {
    // Set before any item is made, so an image for which the book has no template does not block
    // onButtonPressed.
    link.shown = true;
    auto look = getDTOAs<DTOCrossMarketingPopup>();
    const std::string path = PMResourceManager::getFilePath(link.file);
    const WritableFolderAccess reach;
    Ptr<PageItem> item;
    if (&link == &linkedImages.front() && look->getBannerTemplate()) {
        auto banner = look->getBannerTemplate()->backup();
        banner->setImagePath(path);
        item = make<Sprite>(getPage(), banner);
        // The position of a banner refers to its upper edge.
        link.position.y -= item->boundingBox().size.height;
    } else if (look->getIconTemplate()) {
        auto icon = look->getIconTemplate()->copy();
        icon->setImageReleasedFilePath(path);
        icon->setUrl(link.url);
        item = make<UrlButton>(getPage(), icon);
    }
    if (!item) return;
    item->setPosition(link.position);
    scroll->addPageItem(item);
    // The banner has an empty title and therefore gets no text.
    if (!look->getTextTemplate() || link.title.empty()) return;
    auto text = Text::textWithDTO(getPage(), look->getTextTemplate());
    text->updateText(link.title);
    text->setPosition(link.position - Point{0, text->getContainerHeight()});
    scroll->addPageItem(text);
}

void CrossMarketingPopup::onButtonPressed() {
    // Ignores the press until the last image is shown. For an empty list all_of is true, so a
    // popup without a scroll container responds at once.
    if (std::ranges::all_of(linkedImages, &LinkedImage::shown)) SinglePMPopupDelegate::onButtonPressed();
}

} // namespace pagemoor
