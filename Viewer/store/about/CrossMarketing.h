#pragma once

#include "DTO/store/DTOCrossMarketingController.h"
#include "DTO/store/DTOCrossMarketingPopup.h"
#include "DTO/store/StoreProducts.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "services/download/PMDownloadController.h"

namespace pagemoor {

/// An icon that opens a popup with advertisements for other titles. The store provides several advertising
/// campaigns, and one of them is chosen at random. The icon appears when its image is on the device. If there
/// is no campaign, nothing appears.
class CrossMarketingController : public PageItem, public PMDownloadListener {
public:
    CrossMarketingController(Page& page, Ptr<DTOCrossMarketingController> record);

    void onDownloadFinished(const DTOProgress& progress) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    /// Chooses a campaign, and shows its icon or starts the download of the icon.
    void getCampaignInfo();
    void addPopup(const std::string& icon);

    Ptr<DTOCampaignDetails> campaign;
    Ptr<SinglePMPopupDelegate> popup; ///< null until the icon of the campaign was downloaded
};

/// The icon of an advertising campaign, and its popup with a banner and the icons of the advertised titles. A
/// tap on one of these icons opens the web page on which the title is sold. The popup opens only if all its
/// images are on the device.
class CrossMarketingPopup : public SinglePMPopupDelegate, public PMDownloadListener {
public:
    CrossMarketingPopup(Page& page, Ptr<DTOCrossMarketingPopup> record, const DTOCampaignDetails& campaign);

    void onButtonPressed() override;
    void onDownloadFinished(const DTOProgress& progress) override;

private:
    /// An image in the popup, and the web page that it opens.
    struct LinkedImage {
        std::string file, url, title;
        Point position;
        bool shown = false;
    };
    void addProductImages(std::vector<std::string> productIds);
    void show(LinkedImage& link);

    Ptr<PMScrollContainer> scroll; ///< null if the book defines no "Scroll Template"
    std::vector<LinkedImage> linkedImages;
};

} // namespace pagemoor
