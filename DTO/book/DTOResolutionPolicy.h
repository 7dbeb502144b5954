#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Defines whether the book has empty borders on screens with the aspect ratio "Width" : "Height". Without
/// borders, the book fills the whole screen, and the edges of its pages are cut off.
/// `DTOProduct::getCurrentResolutionPolicy` selects the policy for a screen.
class DTOResolutionPolicy : public DTO {
    RECORD(DTOResolutionPolicy, DTO, "Resolution Policy")
    FIELD(std::string, Devices, "Resolution Devices") ///< without effect
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(bool, UseBorders, "Use Borders")
};

} // namespace pagemoor
