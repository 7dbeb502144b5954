#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Where the screens of a book that names none come from.
class DTOResolutions : public DTO {
    RECORD(DTOResolutions, DTO, "Resolutions")

public:
    /// The screens of a book that names none, made anew with every call.
    static std::vector<Ptr<class DTOResolutionPolicy>> getResolutionPolicies();
};

} // namespace pagemoor
