#pragma once

#include "DTO/Record.h"

namespace pagemoor {

/// Whether items of a class can have actions of a class. Only who designs a page asks.
bool acceptsAction(const RecordClass& item, const RecordClass& action);

} // namespace pagemoor
