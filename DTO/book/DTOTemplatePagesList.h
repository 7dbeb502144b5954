#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOTemplatePagesList : public DTO {
    RECORD(DTOTemplatePagesList, DTO, "Template Pages List")
    FIELD(Ints, TemplatePageIndex, "Template Pages")
};

} // namespace pagemoor
