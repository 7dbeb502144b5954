#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Tells what a title offers.
class DTOAppFeaturesView : public DTOPageItem {
    RECORD(DTOAppFeaturesView, DTOPageItem, "App Features View")
    OWNED(DTOSprite, FeatureSprite, "Feature Sprite")
};

} // namespace pagemoor
