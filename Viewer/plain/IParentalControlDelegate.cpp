#include "Viewer/plain/IParentalControlDelegate.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

ParentGate* ParentGate::find(const Page& page, const std::string& id) {
    return id.empty() ? nullptr : dynamic_cast<ParentGate*>(page.findItem(id));
}

} // namespace pagemoor
