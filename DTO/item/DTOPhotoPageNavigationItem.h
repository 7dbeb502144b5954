/*
 * Derives the record type "Photo Page Navigation" from page navigation items, without fields of
 * its own.
 */
#pragma once

#include "DTO/item/DTOPageNavigationItem.h"

namespace pagemoor {

class DTOPhotoPageNavigationItem : public DTOPageNavigationItem {
    RECORD(DTOPhotoPageNavigationItem, DTOPageNavigationItem, "Photo Page Navigation")
};

} // namespace pagemoor
