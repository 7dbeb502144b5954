/*
 * Finds the page a record belongs to by climbing its parents, starting with itself.
 */
#include "DTO/book/DTOPage.h"

namespace pagemoor {

DTOPage* DTOBookNode::getPage() {
    for (DTO* record = this; record; record = record->getParentDTO())
        if (auto* page = dynamic_cast<DTOPage*>(record)) return page;
    return nullptr;
}

} // namespace pagemoor
