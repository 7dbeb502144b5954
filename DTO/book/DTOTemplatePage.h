#pragma once

#include "DTO/book/DTOBookPage.h"

namespace pagemoor {

class DTOTemplatePage : public DTOBookPage {
    RECORD(DTOTemplatePage, DTOBookPage, "Template Page")
};

} // namespace pagemoor
