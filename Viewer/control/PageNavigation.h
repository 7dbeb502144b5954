#pragma once

#include "DTO/widget/DTOPageNavigationItem.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// Leads to a certain page; the back key leads from there to here again.
class PageNavigation : public BaseButton {
public:
    PageNavigation(Page& page, Ptr<DTOPageNavigationItem> dto) : BaseButton(page, std::move(dto)) {}
    void onButtonPressed() override;
};

} // namespace pagemoor
