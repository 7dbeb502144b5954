#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

/// An item that offers a single title (book), with images, a price and a purchase button.
class DTOSingleProductView : public DTOBaseProductView {
    RECORD(DTOSingleProductView, DTOBaseProductView, "Single Product View")
    FIELD(int, ItemWidth, "Item Width")   ///< without effect
    FIELD(int, ItemHeight, "Item Height") ///< without effect
};

} // namespace pagemoor
