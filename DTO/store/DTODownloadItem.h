#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An invisible item that downloads files if they are not on the device. It runs one action when the
/// downloads start, and another one whenever a download is finished. The second action runs after every
/// finished download, also after the download of a title.
class DTODownloadItem : public DTOPageItem {
    RECORD(DTODownloadItem, DTOPageItem, "Download Item")
    FIELD(bool, StartAutomatically, "Start Automatically")
    FIELD(Strings, FilePaths, "File Paths")
    ID_OF(DTOAction, ActionOnDownloadStarted, "Action On Download Started")
    ID_OF(DTOAction, ActionOnDownloadFinished, "Action On Download Finished")
};

} // namespace pagemoor
