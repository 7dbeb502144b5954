#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Whether the book has borders on a screen of this shape, or is cut to fill it. Other screens take the
/// nearest shape that is wider than 1363 x 768, as they are, or narrower. Where a book names none, it is cut.
class DTOResolutionPolicy : public DTO {
    RECORD(DTOResolutionPolicy, DTO, "Resolution Policy")
    FIELD(std::string, Devices, "Resolution Devices") ///< without effect
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(bool, UseBorders, "Use Borders")
};

} // namespace pagemoor
