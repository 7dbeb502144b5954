#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A row of images that show the features of a title (a book of the store). It shows nothing unless the app
/// provides a store database.
class DTOAppFeaturesView : public DTOPageItem {
    RECORD(DTOAppFeaturesView, DTOPageItem, "App Features View")
    OWNED(DTOSprite, FeatureSprite, "Feature Sprite")
};

} // namespace pagemoor
