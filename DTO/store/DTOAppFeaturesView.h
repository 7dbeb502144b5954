#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOAppFeaturesView : public DTOPageItem {
    RECORD(DTOAppFeaturesView, DTOPageItem, "App Features View")
    OWNED(DTOSprite, FeatureSprite, "Feature Sprite")
};

} // namespace pagemoor
