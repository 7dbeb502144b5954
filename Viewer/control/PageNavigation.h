#pragma once

#include "DTO/widget/DTOPageNavigationItem.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

/// A button that opens a page of the book. On the new page, the back key returns to the current page.
class PageNavigation : public BaseButton {
public:
    PageNavigation(Page& page, Ptr<DTOPageNavigationItem> record) : BaseButton(page, std::move(record)) {}
    void onButtonPressed() override;
};

} // namespace pagemoor
