#pragma once

#include "DTO/Record.h"

namespace pagemoor {

/// Whether items of a class can have actions of a class. Only who designs a page asks.
bool acceptsAction(const RecordClass& item, const RecordClass& action);
/// The class of the items that an action is made for, as books name it. Empty when there are many.
std::string_view itemFor(const RecordClass& action);

} // namespace pagemoor
