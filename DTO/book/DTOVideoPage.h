#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

class DTOVideoPage : public DTOBookPage {
    RECORD(DTOVideoPage, DTOBookPage, "Video Page")
};

} // namespace pagemoor
