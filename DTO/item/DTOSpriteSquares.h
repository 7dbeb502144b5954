#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An animation whose image is divided into squares. Each square has its own sequence of frames, so a square
/// that does not change is stored only once.
class DTOSpriteSquares : public DTOPageItem {
    RECORD(DTOSpriteSquares, DTOPageItem, "Sprite PMSquare")
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(Strings, FileSpriteSheets, "Load Sprite Sheets")
    FIELD(bool, UseSpriteSheets, "Use SpriteSheets", true)
    FIELD(bool, LoadSpriteSheetsOnDemand, "Load Sprite Sheets On Demand")
    /// The positions of the squares in "File PMSquare" are multiplied by this value. If the positions are in
    /// points, use 1.
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    FIELD(std::string, SpriteFolder, "Sprite Folder")
};

} // namespace pagemoor
