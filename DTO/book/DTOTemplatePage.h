#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

/// A page whose items stand on every page.
class DTOTemplatePage : public DTOBookPage {
    RECORD(DTOTemplatePage, DTOBookPage, "Template Page")
};

} // namespace pagemoor
