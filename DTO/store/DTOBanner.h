#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// An advertisement of the store front.
class DTOBanner : public DTOPageItemContainer {
    RECORD(DTOBanner, DTOPageItemContainer, "Banners")
    FIELD(std::string, Url, "URL")
    FIELD(float, BannerPositionX, "Banner Position X")
    FIELD(float, BannerPositionY, "Banner Position Y")
};

} // namespace pagemoor
