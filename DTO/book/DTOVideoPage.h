#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A page with a transparent background, which shows a video behind the items.
class DTOVideoPage : public DTOBookPage {
    RECORD(DTOVideoPage, DTOBookPage, "Video Page")
};

} // namespace pagemoor
