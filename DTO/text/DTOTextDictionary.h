#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOTextDictionary : public DTO {
    RECORD(DTOTextDictionary, DTO, "Text Dictionary")
    LIST(DTOTextDictionaryLang, Dic, "Text Dictionary Language")
};

} // namespace pagemoor
