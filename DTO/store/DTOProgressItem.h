#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// The progress of a download, which the program does not show.
///
/// Compatibility: existing books contain items of this class. They behave like an "Item Group", and their own
/// keys have no effect.
class DTOProgressItem : public DTOItemGroup {
    RECORD(DTOProgressItem, DTOItemGroup, "Progress Item")
    OWNED(DTOText, TextItem, "Text Item")
    OWNED(DTOPowerGraph, ProgressBar, "Progress Bar")
    FIELD(std::string, ActionOnStartDownload, "Action On Start Download")
    FIELD(std::string, ActionOnDownloadError, "Action On Download Error")
    FIELD(std::string, ActionOnDownloadFinished, "Action On Download Finished")
};

} // namespace pagemoor
