#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A sprite sheet with images of a page. If the sheet has a "Language", only readers of this language need
/// it.
class DTOSpriteSheet : public DTO {
    RECORD(DTOSpriteSheet, DTO, "Sprite Sheet")
    FIELD(std::string, FilePath, "File Path")
    FIELD(std::string, Language, "Language")
};

} // namespace pagemoor
