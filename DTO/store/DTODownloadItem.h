#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Downloads files that are not on the device yet, and runs actions when that begins and ends. Shows
/// nothing.
class DTODownloadItem : public DTOPageItem {
    RECORD(DTODownloadItem, DTOPageItem, "Download Item")
    FIELD(bool, StartAutomatically, "Start Automatically")
    FIELD(Strings, FilePaths, "File Paths")
    ID_OF(DTOAction, ActionOnDownloadStarted, "Action On Download Started")
    ID_OF(DTOAction, ActionOnDownloadFinished, "Action On Download Finished")
};

} // namespace pagemoor
