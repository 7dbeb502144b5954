#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionDownloadSelectedProduct : public DTOAction {
    RECORD(DTOActionDownloadSelectedProduct, DTOAction, "Action Download Selected Product")
};

} // namespace pagemoor
