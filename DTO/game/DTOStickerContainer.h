#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A palette of stickers that the reader drags onto the page.
class DTOStickerContainer : public DTOPageItemContainer {
    RECORD(DTOStickerContainer, DTOPageItemContainer, "Stickers Container")
    FIELD(std::string, BackgroundImage, "Container Image")
    LIST(DTOSticker, Stickers, "Stickers")
    FIELD(int, InitialPositionX, "Initial Position X")
    FIELD(int, InitialPositionY, "Initial Position Y")
    FIELD(int, HorizontalSpacing, "Horizontal Spacing", 150)
    /// If the reader scrolls a sticker above this y coordinate, the sticker appears again at the bottom. If
    /// the last row is incomplete, add the height of a row to this value.
    FIELD(int, UpperLimit, "Upper Limit", 600)
    FIELD(std::string, StickersAreaId, "Stickers Area Id") ///< without effect
    FIELD(int, ColumnsNumber, "Columns Number", 1)
    /// Whether the reader can scroll the palette. This also requires a "Shape".
    FIELD(int, ScrollStickers, "Scroll Stickers", 1)
    FIELD(int, RightAreaX, "Right Area X") ///< stickers outside this area of the container are removed
    FIELD(int, RightAreaY, "Right Area Y")
    FIELD(int, RightAreaHeight, "Right Area Height")
    FIELD(int, RightAreaWidth, "Right Area Width")
    FIELD(int, VisibleAreaX, "Visible Area X")           ///< without effect
    FIELD(int, VisibleAreaY, "Visible Area Y")           ///< without effect
    FIELD(int, VisibleAreaHeight, "Visible Area Height") ///< without effect
    FIELD(int, VisibleAreaWidth, "Visible Area Width")   ///< without effect
    FIELD(std::string, CreateSoundEffect, "Create Sound Effect")
    FIELD(std::string, TouchEndedSoundEffect, "Touch Ended Sound Effect")
};

} // namespace pagemoor
