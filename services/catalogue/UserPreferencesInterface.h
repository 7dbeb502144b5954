#pragma once

#include "DTO/store/Downloads.h"
#include "DTO/store/StoreProducts.h"
#include "services/preferences/UserPreferencesController.h"

namespace pagemoor {

/// Preferences that follow from others and from the catalogue.
class UserPreferencesInterface {
public:
    /// What the reader could buy: it has a price, and comes at once.
    static BSProducts getMissingProducts();

    // --- The titles that a pack would still add to what the reader has
    static BSProducts getPackProductList();
    static void updatePackProductListBasedOnUserProduts();

    /// The title is on the device, in this version.
    static void saveDownloadSpecificSettingsToUserSettings(const DTOBSDownload& download,
                                                           const Ptr<DTOBSProduct>& product);
    /// Tells the reader, and nothing else goes on.
    static void invalidateCurrentVersion(const std::string& title, const std::string& message);
    static void changeBadgesForCurrentApp(int change);
};

} // namespace pagemoor
