#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

class DTOPackProductsView : public DTOBaseProductView {
    RECORD(DTOPackProductsView, DTOBaseProductView, "Pack Products View")
};

} // namespace pagemoor
