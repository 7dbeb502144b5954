#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A file with the pictures of a page, perhaps for one language only.
class DTOSpriteSheet : public DTO {
    RECORD(DTOSpriteSheet, DTO, "Sprite Sheet")
    FIELD(std::string, FilePath, "File Path")
    FIELD(std::string, Language, "Language")
};

} // namespace pagemoor
