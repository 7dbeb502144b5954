#include "services/download/PMDownloadController.h"

#include "services/download/DownloadManager.h"
#include "services/download/DownloadMonitor.h"

namespace pagemoor {

PMDownloadListener::PMDownloadListener() { PMDownloadController::Registry(this); }
PMDownloadListener::~PMDownloadListener() { PMDownloadController::Unregistry(this); }

kiv::util::EventBus<PMDownloadListener>& PMDownloadController::bus() {
    static kiv::util::EventBus<PMDownloadListener> listeners;
    return listeners;
}

void PMDownloadController::EmitDownloadWaitingInQueueToStart(const DTOProgress& progress) {
    DownloadMonitor::getInstance().addDownloadToMonitor(progress);
    bus().emit(&L::onDownloadWaitingInQueueToStart, progress);
}
void PMDownloadController::EmitDownloadStarted(const DTOProgress& progress) {
    DownloadMonitor::getInstance().addDownloadToMonitor(progress);
    bus().emit(&L::onDownloadStarted, progress);
}
void PMDownloadController::EmitDownloadProgress(const DTOProgress& progress) {
    DownloadMonitor::getInstance().addDownloadToMonitor(progress);
    bus().emit(&L::onDownloadProgress, progress);
}
void PMDownloadController::EmitDownloadFinished(const DTOProgress& progress) {
    DownloadMonitor::getInstance().removeFromMonitor(progress);
    bus().emit(&L::onDownloadFinished, progress);
}
void PMDownloadController::EmitDownloadError(const DTOProgress& progress) {
    DownloadMonitor::getInstance().removeFromMonitor(progress);
    bus().emit(&L::onDownloadError, progress);
}
void PMDownloadController::EmitTimeout(const std::string& id, const std::string& file) {
    DownloadManager::sharedInstance().downloadIsSilent(id);
    bus().emit(&L::onTimeout, id, file);
}

void PMDownloadController::EmitDownloadListSuccessfullyRequested(const std::string& id,
                                                                 const std::string& folder,
                                                                 const BSDownloads& files) {
    DownloadMonitor::getInstance().eraseById(id);
    bus().emit(&L::onDownloadListSuccessfullyRequested, id, folder, files);
    DownloadManager::sharedInstance().listReceived(id, folder, files);
}
void PMDownloadController::EmitDownloadListError(const std::string& id) {
    DownloadMonitor::getInstance().eraseById(id);
    bus().emit(&L::onDownloadListError, id);
}

} // namespace pagemoor
