#pragma once

#include "DTO/store/Downloads.h"

#include <cstdint>
#include <map>

namespace pagemoor {

/// Notices when nothing is heard of the downloads, or of a list of files, for a minute.
class DownloadMonitor {
public:
    static DownloadMonitor& getInstance();

    /// Once a frame. A list that does not come is given up; a file is reported again every minute.
    void update();

    /// Somebody asked for a list under that id.
    void newDownloadRequest(const std::string& id);
    /// A sign of life from a file is one from all: they come one after the other, and the others wait for it.
    void addDownloadToMonitor(const DTOProgress& progress);
    /// Nothing more will come of the file, nor of the others of its title.
    void removeFromMonitor(const DTOProgress& progress);
    void eraseById(const std::string& id);

private:
    struct Download {
        std::string id;
        std::int64_t lastSign;
        bool isList = false;
    };
    /// By the path of the file, or the id of the list.
    std::map<std::string, Download> downloads;
};

} // namespace pagemoor
