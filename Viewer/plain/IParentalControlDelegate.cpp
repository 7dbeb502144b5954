#include "Viewer/plain/IParentalControlDelegate.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

bool ParentGate::show(const Page& page, const std::string& gateId, IParentalControlDelegate* waiting) {
    auto* gate = gateId.empty() ? nullptr : dynamic_cast<ParentGate*>(page.findItem(gateId));
    if (gate) gate->show(waiting);
    return gate;
}

} // namespace pagemoor
