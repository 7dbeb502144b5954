#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"

namespace pagemoor {

/// Moves the item when the reader touches a point where no item accepts the touch. This only works for items
/// directly on the page. The item moves to a position near the lower left corner of the page. This position
/// depends on the position of the finger:
/// * x is between -12 (finger on the left) and 31 (finger on the right).
/// * y is between -7 (finger at the bottom) and about 7 (finger at the top).
///
/// Books use this record for eyes that look at the finger. If the pupil of an eye had this record, the pupil
/// would move to the corner of the page. Therefore use two items:
/// 1. A "Page Item" directly on the page has this record as its "Not Collides Touch". It has no image and no
///    position.
/// 2. The pupil follows the "Page Item" at a fixed distance. For this, enter the "Id" of the "Page Item" in
///    the key "Page Item Reference Item Id" of the pupil. Also enter the position of the pupil in "Page Item
///    Reference X" and "Page Item Reference Y". On a page with a width of 1024 points, subtract 170 from the
///    value of "Page Item Reference X", because the program adds 170 points.
///
/// The four limits restrict x and y, so that the pupil stays inside the eye. Their default is 0, so the item
/// does not move until you set them.
class DTOFollowTouchPosition : public DTONotCollidesTouch {
    RECORD(DTOFollowTouchPosition, DTONotCollidesTouch, "Follow Touch Position")
    FIELD(float, LowXLimit, "Low X Limit") ///< -1 stands for no limit
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
};

} // namespace pagemoor
