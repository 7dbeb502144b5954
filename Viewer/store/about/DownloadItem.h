#pragma once

#include "DTO/store/DTODownloadItem.h"
#include "Viewer/item/PageItem.h"
#include "services/download/PMDownloadController.h"

namespace pagemoor {

/// An invisible item that downloads the files in "File Paths" if they are not on the device.
class DownloadItem : public PageItem, public PMDownloadListener {
public:
    DownloadItem(Page& page, Ptr<DTODownloadItem> record);

    void startDownload();
    /// Called after every download, even if another item has started it. Compatibility: existing books expect
    /// that the action in "Action On Download Finished" runs each time.
    void onDownloadFinished(const DTOProgress& progress) override;
};

} // namespace pagemoor
