#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An icon that opens a popup with advertisements for other titles. The store provides the advertisements. It
/// shows nothing unless the app provides a store database.
class DTOCrossMarketingController : public DTOPageItem {
    RECORD(DTOCrossMarketingController, DTOPageItem, "Cross Marketing Controller")
    LIST(DTOCrossMarketingPopup, PopupTemplate, "Popup Template")
    ACTION_ID(ActionWhenIconCreated, "Action When Icon Created")
};

} // namespace pagemoor
