#include "services/shared/PMResourceManager.h"

#include "engine/system/Files.h"
#include "platform/android/jni/StoreJni.h"
#include "services/preferences/UserPreferencesController.h"
#include "utility/Files.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::make;
using kiv::util::log::Log;

Ptr<engine::Sprite> PMResourceManager::spriteFromFileOrSpriteSheet(const std::string& name) {
    if (name.empty()) return nullptr;
    if (auto sprite = engine::Sprite::fromFrameName(name)) return sprite;
    return engine::Sprite::fromFile(fullPathFromRelativePath(name));
}

// --- Files on the device

std::string PMResourceManager::getFilePath(const std::string& name) {
    return kiv::util::resolvePathBelow(engine::files::getWritablePath(), name).value_or("");
}
bool PMResourceManager::fileAlreadyInDevice(const std::string& name) {
    std::string path = getFilePath(name);
    return !path.empty() && engine::files::exists(path);
}
std::string PMResourceManager::getProductResourcesPath(const std::string& folder) {
    std::string path = getFilePath(folder + (folder.empty() || folder.ends_with('/') ? "" : "/") + "assets");
    return path.empty() ? path : path + '/';
}

void PMResourceManager::deleteContent(const std::string& path) {
    const std::string& writable = engine::files::getWritablePath();
    if (path.starts_with(writable) && !getFilePath(path.substr(writable.size())).empty())
        deleteContentJni(path);
    else
        Log::WriteError("The file cannot be deleted, because it is outside of the app's folder: " + path);
}

std::vector<Ptr<DTOBSDownload>> PMResourceManager::getContentsOfFolder(const std::string& folder) {
    std::vector<Ptr<DTOBSDownload>> files;
    if (!getFilePath(folder).empty())
        for (const auto& name : listFilesInFolderJNI(folder)) files.push_back(make<DTOBSDownload>(name));
    return files;
}

bool PMResourceManager::alreadyDownloaded(const std::string& id) {
    return preferences().alreadyDownloadedItem(id);
}

} // namespace pagemoor
