#pragma once

#include "DTO/store/DTOBaseProductView.h"

namespace pagemoor {

class DTOSingleProductView : public DTOBaseProductView {
    RECORD(DTOSingleProductView, DTOBaseProductView, "Single Product View")
    FIELD(int, ItemWidth, "Item Width")
    FIELD(int, ItemHeight, "Item Height")
};

} // namespace pagemoor
