#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOPage : public DTOBookNode {
    RECORD(DTOPage, DTOBookNode, "Page")
    OWNED(DTOPageAttributes, PageAttributes, "Page Attributes")
    LIST(DTOPageItem, Items, "Items")
    FIELD(std::string, Platform, "Platform")
    FIELD(bool, RunOnlyOnce, "Run Only Once")
    FIELD(float, DesignZoom, "Design Zoom", 1)
    FIELD(int, DesignPanX, "Design PanX")
    FIELD(int, DesignPanY, "Design PanY")
    OWNED(DTOPageTransition, PageTransition, "Page Transition")
};

} // namespace pagemoor
