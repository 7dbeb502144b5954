#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A row of images that show what a title offers.
class DTOAppFeaturesView : public DTOPageItem {
    RECORD(DTOAppFeaturesView, DTOPageItem, "App Features View")
    OWNED(DTOSprite, FeatureSprite, "Feature Sprite")
};

} // namespace pagemoor
