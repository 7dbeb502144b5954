#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The path of a page that is stored in its own file.
class DTOFilePathPage : public DTO {
    RECORD(DTOFilePathPage, DTO, "File Path Page")
    FIELD(std::string, FilePathPage, "File Path Page")
};

} // namespace pagemoor
