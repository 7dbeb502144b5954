#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOPianoKey : public DTOSprite {
    RECORD(DTOPianoKey, DTOSprite, "Piano Key")
    FIELD(int, NoteIndex, "Note Index", -1)

public:
    DTOPianoKey() = default;
    /// A key in the place of a sprite.
    explicit DTOPianoKey(const DTOSprite& sprite);
};

} // namespace pagemoor
