#pragma once

#include "utility/Ptr.h"

#include <string>

/// Files that are downloaded from the server.
namespace pagemoor {

using kiv::util::Ptr;

/// A file to download.
struct DTOBSDownload : kiv::util::IPtr {
    /// The id of the title or item that needs the file, or an empty text.
    std::string downloadId;
    /// The path on the server. It also identifies the download.
    std::string downloadFile;
    std::string destinationPath;
    int resourceVersion = 0;
    double downloadSize = 0;
    bool isUpdate = false;
    bool isInQueue = false;
    /// The position of the file among all files that are downloaded together, as a fraction. It is 0.5 for
    /// the second of four files.
    float downloadPart = 1;
    int downloadParts = 1;
    /// Whether the file is a package (see `isPackage`).
    bool isProductPart = false;
    /// Whether this package is complete. Other packages of the title may still be missing.
    bool partFinished = false;
    std::string eTag;

    DTOBSDownload() = default;
    /// Creates a download whose path on the device is the same as on the server.
    explicit DTOBSDownload(std::string file, std::string id = "", int version = -1, bool inQueue = true)
        : downloadId(std::move(id)), downloadFile(std::move(file)), destinationPath(downloadFile),
          resourceVersion(version), isInQueue(inQueue) {}

    /// Returns whether a file on the server is a package of a title.
    static bool isPackage(const std::string& path) { return path.find(".obb") != path.npos; }
};

/// The progress of a download. The same object is usually updated during the whole download.
struct DTOProgress : kiv::util::IPtr {
    Ptr<DTOBSDownload> download;
    double progress = 0;
    double downloadedByteCount = 0;
    bool isInQueue = true;
};

} // namespace pagemoor
