#pragma once

#include "DTO/item/DTOPageNavigationItem.h"
#include "Viewer/control/BaseButton.h"

namespace pagemoor {

/// Leads to a certain page; the back key leads from there to here again.
class PageNavigation : public BaseButton {
public:
    PageNavigation(BasePage& page, Ptr<DTOPageNavigationItem> dto) : BaseButton(page, std::move(dto)) {}
    void onButtonPressed() override;
};

} // namespace pagemoor
