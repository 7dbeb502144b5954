#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOPianoKey : public DTOSprite {
    RECORD(DTOPianoKey, DTOSprite, "Piano Key")
    FIELD(int, NoteIndex, "Note Index", -1)
};

} // namespace pagemoor
