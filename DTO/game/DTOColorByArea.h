#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A picture with areas that the reader colours. The reader touches a pencil, and then an area. The chosen
/// pencil moves 40 points to the right. The previous pencil moves back to the x position -40.
class DTOColorByArea : public DTOPageItemContainer {
    RECORD(DTOColorByArea, DTOPageItemContainer, "Color By Area Controler")
    FIELD(int, InitialPencilIndex, "Pencil Index")
    LIST(DTOPencil, Pencils, "Pencil")
    LIST(DTOArea, Regions, "Color Area")
    FIELD(std::string, PaintingSound, "Painting Sound") ///< without effect
    FIELD(std::string, ChangePencilSound, "On Change Pencil Sound")
    FIELD(float, ChangePencilSoundVolume, "On Change Pencil Sound Volume", 1)
    FIELD(std::string, PaintSound, "On Paint Sound")
    FIELD(float, PaintSoundVolume, "On Paint Sound Volume", 1)
    FIELD(std::string, PencilType, "Pencil Type") ///< without effect
    OWNED(DTOChangePencilButton, ChangePencilButton, "Change Button")
    /// The number of pencils in a box. "Change Button" replaces one box by the next one. If the last pencils
    /// do not fill a box, the button does not move them.
    FIELD(int, NumberOfPencilsOnBox, "Number of Pencils On Box", 12)
    ACTION_ID(ActionWhenPencilClicked, "Action On Pencil Clicked")
};

} // namespace pagemoor
