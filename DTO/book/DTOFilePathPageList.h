#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOFilePathPageList : public DTO {
    RECORD(DTOFilePathPageList, DTO, "File Path Page List")
    LIST(DTOFilePathPage, FilePathsPages, "Pages File Paths")
};

} // namespace pagemoor
