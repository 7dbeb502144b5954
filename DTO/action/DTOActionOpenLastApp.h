#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action, which should open the book that was last sent to this
/// device for a preview. The action only shows a message that there is no such book.
class DTOActionOpenLastApp : public DTOAction {
    RECORD(DTOActionOpenLastApp, DTOAction, "Open Last App")
};

} // namespace pagemoor
