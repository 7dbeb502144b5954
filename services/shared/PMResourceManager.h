#pragma once

#include "DTO/store/Downloads.h"
#include "DTO/util/BookFolder.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// Finds the files and pictures that a book names, and those that the store brings. The store's names are
/// relative to the writable folder and never lead out of it.
class PMResourceManager {
public:
    // --- The open book
    static std::string fullPathFromRelativePath(const std::string& name) { return bookPath(name); }
    /// A picture of a loaded sheet, else of a file. Null when there is neither.
    static Ptr<engine::Sprite> spriteFromFileOrSpriteSheet(const std::string& name);

    // --- Files on the device
    /// "" for a name that would lead elsewhere.
    static std::string getFilePath(const std::string& name);
    static bool fileAlreadyInDevice(const std::string& name);
    /// Where an unpacked title has its book.
    static std::string getProductResourcesPath(const std::string& folder);
    /// A file, or a folder with all that is in it, by its whole path.
    static void deleteContent(const std::string& path);
    static std::vector<Ptr<DTOBSDownload>> getContentsOfFolder(const std::string& folder);

    // --- Titles, by their in-app ids
    static bool alreadyDownloaded(const std::string& id);
    /// Packed files of titles, as others than pictures, are unpacked when they come.
    static bool isDownloadingResourceFile(const DTOBSDownload& download) {
        return download.downloadFile.find(".obb") != std::string::npos;
    }
};

} // namespace pagemoor
