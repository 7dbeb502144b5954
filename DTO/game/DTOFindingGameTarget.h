/*
 * A hidden sprite of a finding game, with the action for the moment the lens finds it.
 */
#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOFindingGameTarget : public DTOSprite {
    RECORD(DTOFindingGameTarget, DTOSprite, "Inner Targets")
    ACTION_ID(ActionWhenTargetIsFound, "Action When Target Is Found")
};

} // namespace pagemoor
