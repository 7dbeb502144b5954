/*
 * Opens the page given by "Index Page". A DTOActionGoToBlock can be created from it.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionGoToPage : public DTOAction {
    RECORD(DTOActionGoToPage, DTOAction, "Go to Page")
    FIELD(int, Index, "Index Page", -1)
    NEEDS("Index Page")
};

} // namespace pagemoor
