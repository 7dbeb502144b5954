#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionDownloadSelectedProduct : public DTOAction {
    RECORD(DTOActionDownloadSelectedProduct, DTOAction, "Action Download Selected Product")
};

} // namespace pagemoor
