#pragma once

#include "DTO/store/DTOBannerContainer.h"

namespace pagemoor {

/// A list of banners that also contains banners from the store. If the app provides no store database, the
/// list only contains its own "Banners".
class DTOBannerContainerFromDB : public DTOBannerContainer {
    RECORD(DTOBannerContainerFromDB, DTOBannerContainer, "Banner Container From DB")
    OWNED(DTOBanner, TemplateBanner, "Template Banner")
};

} // namespace pagemoor
