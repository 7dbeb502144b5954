#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

/// An item that offers a pack of several titles (books), with images, a price and a purchase button.
class DTOPackProductsView : public DTOBaseProductView {
    RECORD(DTOPackProductsView, DTOBaseProductView, "Pack Products View")
};

} // namespace pagemoor
