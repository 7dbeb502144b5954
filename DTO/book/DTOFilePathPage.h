#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The file of one page.
class DTOFilePathPage : public DTO {
    RECORD(DTOFilePathPage, DTO, "File Path Page")
    FIELD(std::string, FilePathPage, "File Path Page")
};

} // namespace pagemoor
