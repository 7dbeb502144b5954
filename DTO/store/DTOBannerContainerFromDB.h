#pragma once

#include "DTO/store/DTOBannerContainer.h"

namespace pagemoor {

/// A column of banners that are downloaded from the store. It shows nothing unless the app provides a store
/// database.
class DTOBannerContainerFromDB : public DTOBannerContainer {
    RECORD(DTOBannerContainerFromDB, DTOBannerContainer, "Banner Container From DB")
    OWNED(DTOBanner, TemplateBanner, "Template Banner")
};

} // namespace pagemoor
