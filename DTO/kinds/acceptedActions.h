#pragma once

#include "DTO/Record.h"

namespace pagemoor {

/// Returns whether items of class `item` can have actions of class `action`. Only authoring tools use this
/// function.
bool acceptsAction(const RecordClass& item, const RecordClass& action);
/// Returns the name of the item class that an action class is made for. Returns an empty text if the action
/// can be used by several item classes.
std::string_view getItemTypeFor(const RecordClass& action);

} // namespace pagemoor
