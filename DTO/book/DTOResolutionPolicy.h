#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A kind of screen, and whether the book has borders on it.
class DTOResolutionPolicy : public DTO {
    RECORD(DTOResolutionPolicy, DTO, "Resolution Policy")
    FIELD(std::string, Devices, "Resolution Devices") ///< without effect
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(bool, UseBorders, "Use Borders")
};

} // namespace pagemoor
