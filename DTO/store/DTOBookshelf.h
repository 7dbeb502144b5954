#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A grid with the titles (books) of the store. Book files call the store front "Vuruzuzor".
class DTOBookshelf : public DTOPageItemContainer {
    RECORD(DTOBookshelf, DTOPageItemContainer, "Vuruzuzor")
    OWNED(DTOPMScrollContainer, AppsContainer, "Apps Container")
    OWNED(DTOBookshelfScrollItem, BookShelfItemTemplate, "Vuruzuzor Scroll Item Template")
    /// An item that appears instead of the titles if they cannot be loaded.
    ID_OF(DTOPageItem, ConnectionErrorTextId, "Connection Error Text Id")
    OWNED(DTOPageItem, LoadingText, "Loading Text")
    OWNED(DTOSprite, BadConnectionWarning, "Bad Connection Warning") ///< never shown
    FIELD(int, MaxColumns, "Max Number of Columns", -1)
    FIELD(int, MaxRows, "Max Number of Rows", -1) ///< without effect
    FIELD(float, RowOffset, "Row Offset", 20)
    FIELD(float, ColumnOffset, "Column Offset", 100)
    FIELD(float, InitialPositionX, "Initial Position X")
    FIELD(float, InitialPositionY, "Initial Position Y")
    NEEDS("Apps Container")
    NEEDS("Vuruzuzor Scroll Item Template")
    NEEDS("Max Number of Columns")
    FIELD(std::string, Separator, "Separator Image File Path")
    FIELD(std::string, MonetaryUnit, "Monetary Unit", "$")                                ///< without effect
    FIELD(bool, DynamicContentLoading, "Dynamic Content Loading")                         ///< without effect
    FIELD(int, NumberOfPagesAheadToDynamicDownload, "Pages To Dynamically Load Ahead", 1) ///< without effect
};

} // namespace pagemoor
