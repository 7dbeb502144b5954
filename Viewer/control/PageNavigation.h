#pragma once

#include "DTO/item/DTOPageNavigationItem.h"
#include "Viewer/control/BaseButton.h"

namespace pagemoor {

/// Leads to a certain page; the back key leads from there to here again.
class PageNavigation : public BaseButton {
public:
    explicit PageNavigation(Ptr<DTOPageNavigationItem> dto) : BaseButton(std::move(dto)) {}
    static Ptr<PageNavigation> createWithDTO(Ptr<DTOPageNavigationItem> dto) {
        return make<PageNavigation>(std::move(dto));
    }
    void onButtonPressed() override;
};

} // namespace pagemoor
