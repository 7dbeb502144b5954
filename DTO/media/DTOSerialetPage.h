#pragma once

#include "DTO/media/DTOSerialetBlockItem.h"

namespace pagemoor {

/// Compatibility: existing books contain blocks of this class. They behave like a "Serialet Block Item", and
/// their own key has no effect.
class DTOSerialetPage : public DTOSerialetBlockItem {
    RECORD(DTOSerialetPage, DTOSerialetBlockItem, "Serialet Page")
    FIELD(Ints, PageIndex, "Page Index List")
};

} // namespace pagemoor
