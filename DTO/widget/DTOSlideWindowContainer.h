#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

class DTOSlideWindowContainer : public DTOPageItemContainer {
    RECORD(DTOSlideWindowContainer, DTOPageItemContainer, "Slide Window Container")
    FIELD(int, CurrentSlideIndex, "Current Slide Window Index", -1)
    LIST(DTOSlideWindow, SlideWindowsItens, "Slide Windows")
    FIELD(bool, AddWindowsToPage, "Add Windows To Page", true)
};

} // namespace pagemoor
