#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Decides which titles are advertised.
class DTOCrossMarketingController : public DTOPageItem {
    RECORD(DTOCrossMarketingController, DTOPageItem, "Cross Marketing Controller")
    LIST(DTOCrossMarketingPopup, PopupTemplate, "Popup Template")
    ACTION_ID(ActionWhenIconCreated, "Action When Icon Created")
};

} // namespace pagemoor
