#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

/// A panel that offers a pack of several titles.
class DTOPackProductsView : public DTOBaseProductView {
    RECORD(DTOPackProductsView, DTOBaseProductView, "Pack Products View")
};

} // namespace pagemoor
