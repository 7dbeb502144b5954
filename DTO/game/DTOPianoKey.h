#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The light of a key: leave it invisible, and paint the key below it.
class DTOPianoKey : public DTOSprite {
    RECORD(DTOPianoKey, DTOSprite, "Piano Key")
    FIELD(int, NoteIndex, "Note Index", -1)

public:
    DTOPianoKey() = default;
    /// A key in the place of a sprite.
    explicit DTOPianoKey(const DTOSprite& sprite);
};

} // namespace pagemoor
