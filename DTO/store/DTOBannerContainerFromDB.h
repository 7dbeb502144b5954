#pragma once

#include "DTO/store/DTOBannerContainer.h"

namespace pagemoor {

/// A column of banners that are downloaded from the store.
class DTOBannerContainerFromDB : public DTOBannerContainer {
    RECORD(DTOBannerContainerFromDB, DTOBannerContainer, "Banner Container From DB")
    OWNED(DTOBanner, TemplateBanner, "Template Banner")
};

} // namespace pagemoor
