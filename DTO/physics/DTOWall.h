#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A line that stops bodies. In spite of their names, the fields `Width` and `Height` contain the coordinates
/// of the end of the line.
class DTOWall : public DTOPageItem {
    RECORD(DTOWall, DTOPageItem, "Wall")
    FIELD(int, Height, "To Y")
    FIELD(int, Width, "To X")
    FIELD(int, X, "From X")
    FIELD(int, Y, "From Y")
    /// If one of the next three keys is set, "Mask_New" and "Category_New" are both required. Otherwise the
    /// wall stops nothing.
    FIELD(std::uint16_t, Mask, "Mask_New")
    FIELD(std::uint16_t, Category, "Category_New")
    FIELD(std::uint16_t, Group, "Group_New")
};

} // namespace pagemoor
