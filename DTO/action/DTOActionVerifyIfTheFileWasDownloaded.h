#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs one action if all files are on the device, and another action if a file is missing.
class DTOActionVerifyIfTheFileWasDownloaded : public DTOAction {
    RECORD(DTOActionVerifyIfTheFileWasDownloaded, DTOAction, "Verify If The File Was Downloaded")
    /// Only downloaded files count. The files of the book itself count as missing.
    FIELD(Strings, FilePaths, "File Paths")
    ID_OF(DTOAction, ActionsOnSuccess, "On Success Actions")
    ID_OF(DTOAction, ActionsOnFailure, "On Failure Actions")
    NEEDS("On Success Actions", "On Failure Actions")
};

} // namespace pagemoor
