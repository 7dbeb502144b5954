#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Updates the list of titles (books) that the reader can still buy together as a pack. The action succeeds
/// if the list contains two or more titles.
class DTOActionUpdatePackProducts : public DTOActionWithCondition {
    RECORD(DTOActionUpdatePackProducts, DTOActionWithCondition, "Action Update Pack Products")
};

} // namespace pagemoor
