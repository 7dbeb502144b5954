#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A page that was once shown while the next page was downloaded.
///
/// Compatibility: existing books contain such pages. They are shown as ordinary pages, and "Is Auto
/// Transition" has no effect.
class DTODownloadWaitPage : public DTOBookPage {
    RECORD(DTODownloadWaitPage, DTOBookPage, "Download Wait Page")
    FIELD(bool, IsAutoTransition, "Is Auto Transition", true)
};

} // namespace pagemoor
