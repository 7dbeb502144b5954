#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Defines whether the book is shown with empty borders on screens with this aspect ratio. Without borders,
/// the book fills the screen, and the screen cuts off its edges. `DTOProduct::getCurrentResolutionPolicy`
/// selects the policy for a screen.
class DTOResolutionPolicy : public DTO {
    RECORD(DTOResolutionPolicy, DTO, "Resolution Policy")
    FIELD(std::string, Devices, "Resolution Devices") ///< without effect
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(bool, UseBorders, "Use Borders")
};

} // namespace pagemoor
