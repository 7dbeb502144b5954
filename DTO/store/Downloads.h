#pragma once

#include "utility/Ptr.h"

#include <string>

/// Files on their way from the server.
namespace pagemoor {

using kiv::util::Ptr;

/// One file.
struct DTOBSDownload : kiv::util::IPtr {
    /// What the file belongs to.
    std::string downloadId;
    /// The path on the server, by which a download is known.
    std::string downloadFile;
    std::string destinationPath;
    int resourceVersion = 0;
    double downloadSize = 0;
    bool isUpdate = false;
    bool isInQueue = false;
    /// The place among the files of a title, as a part of them all.
    float downloadPart = 1;
    int downloadParts = 1;
    /// One of several files of one title.
    bool isProductPart = false;
    /// Done, while other files of the title are not.
    bool partFinished = false;
    std::string eTag;

    DTOBSDownload() = default;
    /// A file that keeps its path on the device.
    explicit DTOBSDownload(std::string file, std::string id = "", int version = -1, bool inQueue = true)
        : downloadId(std::move(id)), downloadFile(std::move(file)), destinationPath(downloadFile),
          resourceVersion(version), isInQueue(inQueue) {}
};

/// How far a file has come. There is one for every file, and it always shows the latest state.
struct DTOProgress : kiv::util::IPtr {
    Ptr<DTOBSDownload> download;
    double progress = 0;
    double currentProgressLength = 0;
    bool isInQueue = true;
};

} // namespace pagemoor
