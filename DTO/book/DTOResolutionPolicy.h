#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Decides whether the book has borders on screens with this aspect ratio. Without borders the page fills the
/// screen, and its edges are cut off. `DTOProduct::getCurrentResolutionPolicy` selects the policy for a
/// screen.
class DTOResolutionPolicy : public DTO {
    RECORD(DTOResolutionPolicy, DTO, "Resolution Policy")
    FIELD(std::string, Devices, "Resolution Devices") ///< without effect
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(bool, UseBorders, "Use Borders")
};

} // namespace pagemoor
