#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOFontDefinitionList : public DTO {
    RECORD(DTOFontDefinitionList, DTO, "Font Definition List")
    LIST(DTOFontDefinition, FontDefinitions, "Font Definitions")
};

} // namespace pagemoor
