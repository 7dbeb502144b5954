#include "Viewer/store/about/DownloadItem.h"

#include "services/download/DownloadManager.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

DownloadItem::DownloadItem(Page& page, Ptr<DTODownloadItem> record) : PageItem(page, record) {
    if (record->getStartAutomatically()) scheduleOnce("startDownload", 0, [this](float) { startDownload(); });
}

void DownloadItem::startDownload() {
    auto files = getDTOAs<DTODownloadItem>()->getFilePaths();
    std::erase_if(files, PMResourceManager::fileAlreadyInDevice);
    for (std::size_t i = 0; i < files.size(); ++i) {
        DTOBSDownload file(files[i]);
        file.downloadPart = float(i + 1) / float(files.size());
        file.downloadParts = int(files.size());
        DownloadManager::sharedInstance().downloadContent(file);
    }
    if (!files.empty()) runActionById(getDTOAs<DTODownloadItem>()->getActionOnDownloadStarted());
}

void DownloadItem::onDownloadFinished(const DTOProgress&) {
    runActionById(getDTOAs<DTODownloadItem>()->getActionOnDownloadFinished());
}

} // namespace pagemoor
