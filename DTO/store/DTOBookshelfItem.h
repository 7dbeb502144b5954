#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A template that defines how a title (a book) looks in the store front.
class DTOBookshelfItem : public DTOPageItemContainer {
    RECORD(DTOBookshelfItem, DTOPageItemContainer, "Vuruzuzor Item Template")
    FIELD(int, ItemWidth, "Item Width", -1)
    FIELD(int, ItemHeight, "Item Height", -1)
    OWNED(DTOSprite, ConnectionErrorSprite, "Connection Error Sprite")
    OWNED(DTOText, ProgressPercentage, "Progress Percentage")
    OWNED(DTOPowerGraph, ProgressBar, "Progress Bar")
    OWNED(DTOSprite, ItemSprite, "Item Sprite")
    NEEDS("Item Sprite")
    OWNED(DTOSimpleButton, UninstallButton, "Uninstall Button")
    FIELD(std::string, BadgePattern, "Badge Pattern")                          ///< without effect
    FIELD(std::string, ActionForEachBadgeOwned, "Action For Each Badge Owned") ///< without effect
    FIELD(std::string, ActionIfBookIsAlreadyDownloaded,
          "Action If Book Is Already Downloaded") ///< without effect
};

} // namespace pagemoor
