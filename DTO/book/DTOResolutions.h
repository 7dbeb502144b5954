#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Provides the default resolution policies.
class DTOResolutions : public DTO {
    RECORD(DTOResolutions, DTO, "Resolutions")

public:
    /// Returns new resolution policies for common devices. Books without "Resolution Policies" use these
    /// policies.
    static std::vector<Ptr<class DTOResolutionPolicy>> getResolutionPolicies();
};

} // namespace pagemoor
