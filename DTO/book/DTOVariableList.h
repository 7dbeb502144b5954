#pragma once

#include "DTO/book/DTOBookList.h"

namespace pagemoor {

class DTOVariableList : public DTOBookList {
    RECORD(DTOVariableList, DTOBookList, "Variable List")
    LIST(DTOVariable, Variables, "Variable List")
};

} // namespace pagemoor
