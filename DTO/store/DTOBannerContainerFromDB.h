#pragma once

#include "DTO/store/DTOBannerContainer.h"

namespace pagemoor {

class DTOBannerContainerFromDB : public DTOBannerContainer {
    RECORD(DTOBannerContainerFromDB, DTOBannerContainer, "Banner Container From DB")
    OWNED(DTOBanner, TemplateBanner, "Template Banner")
};

} // namespace pagemoor
