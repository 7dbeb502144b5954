#pragma once

#include "DTO/store/DTOCrossMarketingController.h"
#include "DTO/store/DTOCrossMarketingPopup.h"
#include "DTO/store/StoreProducts.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "services/download/PMDownloadController.h"

namespace pagemoor {

/// Advertises other titles: draws one of the store's campaigns, and shows its icon as soon as that is here.
/// Without a campaign there is nothing to be seen.
class CrossMarketingController : public PageItem, public PMDownloadListener {
public:
    CrossMarketingController(Page& page, Ptr<DTOCrossMarketingController> dto);

    void onDownloadFinished(const DTOProgress& progress) override;
    std::vector<PageItem*> getOrderedItems() override;

private:
    void getCampaignInfo();
    void addPopup(const std::string& icon);

    Ptr<DTOCampaignDetails> campaign;
    Ptr<SinglePMPopupDelegate> popup; ///< null until its icon is here
};

/// The campaign's icon, and the popup with its banner and titles, each of which leads to where it is sold. It
/// opens once all of them are here.
class CrossMarketingPopup : public SinglePMPopupDelegate, public PMDownloadListener {
public:
    CrossMarketingPopup(Page& page, Ptr<DTOCrossMarketingPopup> dto, const DTOCampaignDetails& campaign);

    void onButtonPressed() override;
    void onDownloadFinished(const DTOProgress& progress) override;

private:
    /// A picture that leads somewhere, in its place.
    struct Link {
        std::string file, url, title;
        Point place;
        bool shown = false;
    };
    void addProducts(std::vector<std::string> ids);
    void show(Link& link);

    Ptr<PMScrollContainer> scroll; ///< null when the description has none
    std::vector<Link> links;
};

} // namespace pagemoor
