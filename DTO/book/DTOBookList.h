#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Base of the lists of a book that are saved in files of their own.
class DTOBookList : public DTO {
    RECORD(DTOBookList, DTO, "")
public:
    DTOBookList() { setSaveEnabled(false); }
    explicit DTOBookList(Blank blank) : DTO(blank) { setSaveEnabled(false); }
};

} // namespace pagemoor
