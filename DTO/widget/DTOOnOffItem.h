#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// A switch with one image for each state.
class DTOOnOffItem : public DTOSprite {
    RECORD(DTOOnOffItem, DTOSprite, "On Off Item")
    FIELD(std::string, OnImage, "On Image")
    FIELD(std::string, OffImage, "Off Image")
    /// Whether the switch must be on to solve a coding puzzle.
    FIELD(bool, RightCode, "Right Code")
    FIELD(bool, StartOn, "Start On", true)
    ACTION_ID(ActionWhenOn, "Action When On")
    ACTION_ID(ActionWhenOff, "Action When Off")
};

} // namespace pagemoor
