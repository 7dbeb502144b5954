#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

class DTODownloadWaitPage : public DTOBookPage {
    RECORD(DTODownloadWaitPage, DTOBookPage, "Download Wait Page")
    FIELD(bool, IsAutoTransition, "Is Auto Transition", true)
};

} // namespace pagemoor
