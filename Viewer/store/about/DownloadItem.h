#pragma once

#include "DTO/store/DTODownloadItem.h"
#include "Viewer/item/PageItem.h"
#include "services/download/PMDownloadController.h"

namespace pagemoor {

/// Fetches files that the page needs and the device lacks. Shows nothing itself.
class DownloadItem : public PageItem, public PMDownloadListener {
public:
    DownloadItem(Page& page, Ptr<DTODownloadItem> dto);

    void startDownload();
    /// GIVEN: whoever's download it is.
    void onDownloadFinished(const DTOProgress& progress) override;
};

} // namespace pagemoor
