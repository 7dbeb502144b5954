#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// Shown until the next page has been downloaded.
/// Kept for books that have it: what it adds to its base is without effect.
class DTODownloadWaitPage : public DTOBookPage {
    RECORD(DTODownloadWaitPage, DTOBookPage, "Download Wait Page")
    FIELD(bool, IsAutoTransition, "Is Auto Transition", true)
};

} // namespace pagemoor
