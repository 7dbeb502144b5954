#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The base class of the lists of a book that are saved in separate files.
class DTOBookList : public DTO {
    RECORD(DTOBookList, DTO, "")
public:
    DTOBookList() { setSaveEnabled(false); }
    explicit DTOBookList(Blank blank) : DTO(blank) { setSaveEnabled(false); }
};

} // namespace pagemoor
