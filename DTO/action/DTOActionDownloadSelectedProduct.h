#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionDownloadSelectedProduct : public DTOAction {
    RECORD(DTOActionDownloadSelectedProduct, DTOAction, "Action Download Selected Product")
};

} // namespace pagemoor
