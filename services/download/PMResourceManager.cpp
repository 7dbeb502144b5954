/*
 * Resolves names below the app's writable folder, and passes deletions, list requests and
 * downloads on to the Java side. `getFilePath` is the common check: an empty result means that the
 * path is refused, and then nothing is deleted or downloaded. Lists are answered from the device
 * if possible. Otherwise `DownloadMonitor` watches the request, and the answer comes later as an
 * event.
 */
#include "services/download/PMResourceManager.h"

#include "engine/Director.h"
#include "engine/Files.h"
#include "platform/android/jni/StoreJni.h"
#include "services/RunningBook.h"
#include "services/download/DownloadManager.h"
#include "services/download/DownloadMonitor.h"
#include "services/preferences/UserPreferencesController.h"
#include "utility/Files.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::make;
using kiv::util::log::Log;

// Returns null for an empty name. If a sprite frame has this name, it is used and no file is
// looked up.
Ptr<engine::Sprite> PMResourceManager::spriteFromFileOrSpriteSheet(const std::string& name) {
    if (name.empty()) return nullptr;
    if (auto sprite = engine::Sprite::fromFrameName(name)) return sprite;
    return engine::Sprite::fromFile(fullPathFromRelativePath(name));
}

// --- Files on the device

std::string PMResourceManager::getFilePath(const std::string& name) {
    return kiv::util::pathBelow(engine::files::getWritablePath(), name).value_or("");
}
bool PMResourceManager::fileAlreadyInDevice(const std::string& name) {
    std::string path = getFilePath(name);
    return !path.empty() && engine::files::exists(path);
}
// Both `a` and `a/` lead to `a/assets/`, and an empty folder leads to `assets/`. A refused path
// stays empty, because a slash alone would name the root of the file system.
std::string PMResourceManager::getProductResourcesPath(const std::string& folder) {
    std::string path = getFilePath(folder + (folder.empty() || folder.ends_with('/') ? "" : "/") + "assets");
    return path.empty() ? path : path + '/';
}

// Expects a full path, unlike `getFilePath`. The part after the writable path is checked again,
// because the prefix alone does not rule out parts such as `..` that lead out of the folder.
void PMResourceManager::deleteContent(const std::string& path) {
    const std::string& writable = engine::files::getWritablePath();
    if (path.starts_with(writable) && !getFilePath(path.substr(writable.size())).empty())
        deleteContentJni(path);
    else
        Log::WriteError("Not deleted, for it is not the app's: " + path);
}

std::vector<Ptr<DTOBSDownload>> PMResourceManager::getContentsOfFolder(const std::string& folder) {
    std::vector<Ptr<DTOBSDownload>> files;
    if (!getFilePath(folder).empty())
        for (const auto& name : listFilesInFolderJNI(folder)) files.push_back(make<DTOBSDownload>(name));
    return files;
}

// --- Files on the server

void PMResourceManager::requestFilesFromPath(const std::string& id, const std::string& folder) {
    // A folder without files on the device is treated like a missing one, so the server is asked.
    if (auto files = getContentsOfFolder(folder); !files.empty())
        return PMDownloadController::EmitDownloadListSuccessfullyRequested(id, folder, files);
    // The waiting time starts before the request goes out. If the list never comes,
    // `DownloadMonitor::update` reports the error.
    DownloadMonitor::getInstance().newDownloadRequest(id);
    listFilesInS3FolderAsyncJni(id, folder);
    // Whoever waits for the files of an unknown title does so in vain.
    if (folder.empty())
        engine::Director::shared().perform([id] { PMDownloadController::EmitDownloadListError(id); });
}

void PMResourceManager::downloadContent(const DTOBSDownload& download) {
    if (!getFilePath(download.destinationPath).empty())
        return downloadContentJni(download.downloadFile, download.destinationPath, download.isInQueue,
                                  download.downloadId, download.isUpdate, download.downloadPart,
                                  download.downloadParts, download.resourceVersion, download.eTag);
    Log::WriteError("Not downloaded, for it would lie outside the app's folder: " + download.destinationPath);
    auto refused = make<DTOProgress>();
    // The record needs its own copy of the file, because `downloadFile` passes a temporary object
    // that no longer exists when the lambda runs.
    refused->download = make<DTOBSDownload>(download);
    // Whoever asks does not expect the answer before he has asked.
    engine::Director::shared().perform(
        [refused] { DownloadManager::sharedInstance().downloadFailed(refused); });
}

void PMResourceManager::downloadFile(const std::string& path, const std::string& id, bool queued) {
    downloadContent(DTOBSDownload(path, id, -1, queued));
}

void PMResourceManager::handleUpdate(const std::vector<Ptr<DTOBSDownload>>& files, const std::string& id) {
    showMessage(&Texts::getBOOKSHELF_UPDATE_TITLE, &Texts::getBOOKSHELF_UPDATE_MESSAGE);
    // The vector holds pointers, so this also marks the objects of the caller.
    for (const auto& file : files) file->isUpdate = true;
    DownloadManager::sharedInstance().order(files, id);
}

bool PMResourceManager::alreadyDownloaded(const std::string& id) {
    return UserPreferencesController::sharedController().alreadyDownloadedItem(id);
}

} // namespace pagemoor
