/*
 * Turns the page entries into plain paths, one for each entry, in list order.
 */
#include "DTO/book/DTOFilePathPageList.h"

#include "DTO/book/DTOFilePathPage.h"

namespace pagemoor {

Strings DTOFilePathPageList::getFilePathsPagesStr() const {
    Strings paths;
    for (auto& entry : getFilePathsPages()) paths.push_back(entry->getFilePathPage());
    return paths;
}

} // namespace pagemoor
