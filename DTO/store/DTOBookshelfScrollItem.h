#pragma once

#include "DTO/store/DTOBookshelfItem.h"

namespace pagemoor {

/// A template that defines how a title (a book) looks in the store front, with a ribbon ("Stripe") across its
/// cover.
class DTOBookshelfScrollItem : public DTOBookshelfItem {
    RECORD(DTOBookshelfScrollItem, DTOBookshelfItem, "Vuruzuzor Scroll Item Template")
    OWNED(DTOPMModalLayer, ModalLayer, "PM Modal Layer") ///< without effect
    OWNED(DTOSprite, IconShadow, "Icon Shadow")
    /// The "Vuruzuzor Popup Controller" that opens a popup with the details of the title.
    ID_OF(DTOPageItem, ControllerId, "Controller Id")
    OWNED(DTOSprite, Stripe, "Stripe")
};

} // namespace pagemoor
