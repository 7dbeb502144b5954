#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A store front with several rows of titles (books). The reader can scroll each row separately.
class DTOBookshelfContainer : public DTOPageItemContainer {
    RECORD(DTOBookshelfContainer, DTOPageItemContainer, "Vuruzuzor Container")
    LIST(DTOBookshelfScroll, Scrolls, "Vuruzuzor Scroll")
    ID_OF(DTOPageItem, ConnectionErrorTextId, "Connection Error Text Id")
    OWNED(DTOText, LoadingText, "Loading Text")
    /// This sprite is never shown.
    OWNED(DTOSprite, BadConnectionWarning, "Bad Connection Warning")
};

} // namespace pagemoor
