#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The light on a piano key. It must be invisible at first ("Visible" 0). The key itself must be part of the
/// picture behind the light.
class DTOPianoKey : public DTOSprite {
    RECORD(DTOPianoKey, DTOSprite, "Piano Key")
    FIELD(int, NoteIndex, "Note Index", -1)

public:
    DTOPianoKey() = default;
    /// Creates a key with the position, image and shape of a sprite.
    explicit DTOPianoKey(const DTOSprite& sprite);
};

} // namespace pagemoor
