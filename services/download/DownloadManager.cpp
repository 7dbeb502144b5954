#include "services/download/DownloadManager.h"

#include "services/NetworkStatusInterface.h"
#include "services/StoreMessages.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/catalogue/TitlePaths.h"
#include "services/download/PMResourceManager.h"
#include "services/preferences/UserPreferencesInterface.h"
#include "utility/Log.h"
#include "utility/Numbers.h"

#include <cmath>

namespace pagemoor {

using kiv::util::make;

namespace {

std::string folderOf(const DTOBSDownload& file) {
    return file.downloadFile.substr(0, file.downloadFile.rfind('/'));
}
std::string nameOf(const DTOBSDownload& file) {
    return file.downloadFile.substr(file.downloadFile.rfind('/') + 1);
}
/// Packed files are unpacked where they lie.
void place(const DTOBSProduct& product, const BSDownloads& files, int version, bool isUpdate) {
    for (const auto& file : files) {
        file->destinationPath = TitlePaths(product.bundleName).getOpened() + nameOf(*file);
        file->resourceVersion = version;
        file->isUpdate = isUpdate;
    }
}

} // namespace

DownloadManager& DownloadManager::sharedInstance() {
    static DownloadManager manager;
    return manager;
}

// --- Titles

void DownloadManager::downloadProduct(const DTOBSProduct& product) {
    if (NetworkStatusInterface::sharedInstance().isReachable())
        DBResponseManager::requestProductResourcesAsync(product.productId, product.inAppId);
    else
        StoreMessages::showDownloadErrorMessage();
}

void DownloadManager::listReceived(const std::string& id, const std::string& folder,
                                   const BSDownloads& files) {
    auto product = DBResponseManager::getSingleProductFromCacheByInAppId(id);
    if (!product || orderedIds.contains(id)) return;
    kiv::util::log::Log::WriteInfo("download list of " + id + ": " + std::to_string(files.size()) +
                                   " files in " + folder);
    if (folder.find("/obb/full") != folder.npos) {
        if (prepareDownload(*product, files)) order(files, id);
    } else if (folder.find("/obb/patch") != folder.npos) {
        if (prepareUpdate(*product, files)) order(files, id);
    }
}

bool DownloadManager::prepareDownload(const DTOBSProduct& product, const BSDownloads& files) const {
    if (files.empty() || product.resourcesVersion.empty() || product.minVersion.empty()) {
        StoreMessages::showGeneralConnectionError();
        return false;
    }
    if (!DBResponseManager::isCurrentVersionAppOkForDownload(product.minVersion)) {
        StoreMessages::showBSNeedUpdateMessage();
        return false;
    }
    place(product, files, kiv::util::toInt(product.resourcesVersion), false);
    return !PMResourceManager::alreadyDownloaded(product.inAppId);
}

bool DownloadManager::prepareUpdate(const DTOBSProduct& product, const BSDownloads& files) const {
    if (files.empty()) {
        StoreMessages::showGeneralConnectionError();
        return false;
    }
    auto& preferences = UserPreferencesController::sharedController();
    place(product, files, preferences.getResourceVersion(product.productId) + 1, true);
    return true;
}

void DownloadManager::order(const BSDownloads& files, const std::string& id) {
    double size = 0;
    for (const auto& file : files) size += file->downloadSize;
    downloadSizeKnown(id, size);
    if (!files.empty()) orderedIds.insert(id);
    for (std::size_t i = 0; i < files.size(); ++i) {
        auto& file = *files[i];
        file.downloadId = id;
        file.isInQueue = file.isProductPart = true;
        file.downloadPart = float(i + 1) / float(files.size());
        file.downloadParts = int(files.size());
        failedFolders.erase(folderOf(file));
        PMResourceManager::downloadContent(file);
    }
}

bool DownloadManager::isDownloadingItem(const std::string& id) const {
    if (!orderedIds.contains(id)) return false;
    announceSize(id);
    return true;
}

void DownloadManager::queryDownloadPercentage(const std::string& id) const {
    for (const auto& [folder, files] : downloads) {
        if (files.getDownloadList().front()->download->downloadId != id) continue;
        announceSize(id);
        return emitTemporaryProgress(files);
    }
}

void DownloadManager::downloadSizeKnown(const std::string& id, double size) {
    sizes[id] = size;
    announceSize(id);
}
void DownloadManager::announceSize(const std::string& id) const {
    if (auto size = sizes.find(id); size != sizes.end())
        PMRequestController::emitDownloadSizeKnown(id, size->second);
}
void DownloadManager::downloadSizeOffset(const std::string& id, double offset) {
    if (std::isfinite(offset)) offsets[id] = offset;
}

// --- Files

bool DownloadManager::isWanted(const Ptr<DTOProgress>& file) const {
    return file && file->download && !failedFolders.contains(folderOf(*file->download));
}

void DownloadManager::downloadWaitingInQueue(const Ptr<DTOProgress>& file) {
    if (!isWanted(file)) return;
    PMDownloadController::EmitDownloadWaitingInQueueToStart(*file);
    if (file->download->isProductPart) addToDownloads(file);
}

void DownloadManager::downloadStarted(const Ptr<DTOProgress>& file) {
    if (!isWanted(file)) return;
    PMDownloadController::EmitDownloadStarted(*file);
    if (!file->download->isProductPart) return;
    addToDownloads(file);
    emitTemporaryProgress(downloads[folderOf(*file->download)]);
}

void DownloadManager::downloadProgress(const Ptr<DTOProgress>& file) {
    if (!isWanted(file)) return;
    if (!file->download->isProductPart) return PMDownloadController::EmitDownloadProgress(*file);
    auto files = downloads.find(folderOf(*file->download));
    if (files == downloads.end()) return;
    orderedIds.insert(file->download->downloadId);
    emitTemporaryProgress(files->second);
}

void DownloadManager::downloadFinished(const Ptr<DTOProgress>& file) {
    if (!isWanted(file)) return;
    const auto& download = *file->download;
    if (download.isProductPart && !allDownloadsFinished(*file)) {
        file->download->partFinished = true;
        return;
    }
    // The listeners may want the next version at once.
    forget(*file);
    if (download.resourceVersion > 0)
        UserPreferencesInterface::saveDownloadSpecificSettingsToUserSettings(download);
    PMDownloadController::EmitDownloadFinished(*file);
}

void DownloadManager::downloadFailed(const Ptr<DTOProgress>& file) {
    // One failure is told of a title, however many files it still had.
    if (!isWanted(file)) return;
    forget(*file);
    if (file->download->isProductPart) failedFolders.insert(folderOf(*file->download));
    PMDownloadController::EmitDownloadError(*file);
}

void DownloadManager::downloadIsSilent(const std::string& id) {
    // A large package takes its time, and the others wait for it.
    if (!isUnpacking()) orderedIds.erase(id);
}

/// Whether all of a file has come, but not its end.
bool DownloadManager::isUnpacking() const {
    return std::ranges::any_of(downloads, [](const auto& title) {
        return std::ranges::any_of(title.second.getDownloadList(), [](const Ptr<DTOProgress>& file) {
            const auto& download = *file->download;
            return !download.partFinished && file->progress > 0 && file->progress >= download.downloadSize;
        });
    });
}

void DownloadManager::addToDownloads(const Ptr<DTOProgress>& file) {
    file->download->partFinished = false; // it may have come before, and been removed since
    auto& files = downloads[folderOf(*file->download)];
    if (!files.contains(*file)) files.add(file);
    orderedIds.insert(file->download->downloadId);
}

bool DownloadManager::allDownloadsFinished(const DTOProgress& last) const {
    auto files = downloads.find(folderOf(*last.download));
    return files != downloads.end() &&
           std::ranges::all_of(files->second.getDownloadList(), [&](const Ptr<DTOProgress>& file) {
               return file->download->partFinished ||
                      file->download->downloadFile == last.download->downloadFile;
           });
}

void DownloadManager::forget(const DTOProgress& file) {
    if (!file.download->isProductPart) return;
    downloads.erase(folderOf(*file.download));
    orderedIds.erase(file.download->downloadId);
}

void DownloadManager::emitTemporaryProgress(const DTOBSDownloadList& files) const {
    const auto& first = *files.getDownloadList().front()->download;
    auto sum = make<DTOProgress>();
    sum->download = make<DTOBSDownload>(first.downloadFile, first.downloadId);
    sum->download->isProductPart = true;
    if (auto offset = offsets.find(first.downloadId); offset != offsets.end()) sum->progress = offset->second;
    for (const auto& file : files.getDownloadList()) sum->progress += file->progress;
    PMDownloadController::EmitDownloadProgress(*sum);
}

} // namespace pagemoor
