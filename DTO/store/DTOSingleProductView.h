#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

/// A panel that offers a single title.
class DTOSingleProductView : public DTOBaseProductView {
    RECORD(DTOSingleProductView, DTOBaseProductView, "Single Product View")
    FIELD(int, ItemWidth, "Item Width")   ///< without effect
    FIELD(int, ItemHeight, "Item Height") ///< without effect
};

} // namespace pagemoor
