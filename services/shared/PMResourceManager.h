#pragma once

#include "DTO/store/Downloads.h"
#include "DTO/util/BookFolder.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// Finds the files of the open book and of downloaded titles. Names of files from the store are relative to
/// the writable folder. Names that lead outside this folder are rejected.
class PMResourceManager {
public:
    // --- The open book
    static std::string fullPathFromRelativePath(const std::string& name) { return resolveBookPath(name); }
    /// Creates a sprite from a loaded sprite sheet. If no sheet contains the image, it is loaded from a file.
    /// Returns null if the file does not exist either.
    static Ptr<engine::Sprite> spriteFromFileOrSpriteSheet(const std::string& name);

    // --- Files on the device
    /// Returns the full path of a file in the writable folder, or an empty text if `name` leads outside this
    /// folder.
    static std::string getFilePath(const std::string& name);
    static bool fileAlreadyInDevice(const std::string& name);
    /// Returns the folder that contains the book of a downloaded title. `folder` is the folder to which the
    /// title was unpacked.
    static std::string getProductResourcesPath(const std::string& folder);
    /// Deletes a file, or a folder with its content. `path` must be a full path.
    static void deleteContent(const std::string& path);
    static std::vector<Ptr<DTOBSDownload>> getContentsOfFolder(const std::string& folder);

    // --- Titles, by their in-app ids
    static bool alreadyDownloaded(const std::string& id);
    /// Returns whether the file is a package. Packages are unpacked after the download, while other files,
    /// such as images, are not.
    static bool isDownloadingResourceFile(const DTOBSDownload& download) {
        return DTOBSDownload::isPackage(download.downloadFile);
    }
};

} // namespace pagemoor
