#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOProgressItem : public DTOItemGroup {
    RECORD(DTOProgressItem, DTOItemGroup, "Progress Item")
    OWNED(DTOText, TextItem, "Text Item")
    OWNED(DTOPowerGraph, ProgressBar, "Progress Bar")
    FIELD(std::string, ActionOnStartDownload, "Action On Start Download")
    FIELD(std::string, ActionOnDownloadError, "Action On Download Error")
    FIELD(std::string, ActionOnDownloadFinished, "Action On Download Finished")
};

} // namespace pagemoor
