#pragma once

#include "DTO/store/DTODownloadItem.h"
#include "Viewer/item/PageItem.h"
#include "services/download/PMDownloadController.h"

namespace pagemoor {

/// An invisible item that downloads the files in "File Paths" if they are not on the device.
class DownloadItem : public PageItem, public PMDownloadListener {
public:
    DownloadItem(Page& page, Ptr<DTODownloadItem> dto);

    void startDownload();
    /// Compatibility: existing books expect that "Action On Download Finished" runs after every download,
    /// even if another item has started the download.
    void onDownloadFinished(const DTOProgress& progress) override;
};

} // namespace pagemoor
