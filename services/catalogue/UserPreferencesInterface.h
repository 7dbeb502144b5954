#pragma once

#include "DTO/store/Downloads.h"
#include "DTO/store/StoreProducts.h"
#include "services/preferences/UserPreferencesController.h"

namespace pagemoor {

/// Preferences that depend on other preferences and on the catalogue.
class UserPreferencesInterface {
public:
    /// Returns the titles that the reader can buy, but does not own yet.
    static BSProducts getProductsToBuy();

    /// Returns the titles that the reader gets with a pack (`DTOPackProduct`). These are the titles from
    /// `getProductsToBuy`, except those that are installed as separate apps.
    static BSProducts getPackProductList();
    static void updatePackProductListBasedOnUserProduts();

    /// Saves that the title is on the device, and which version it has.
    static void saveDownloadSpecificSettingsToUserSettings(const DTOBSDownload& download,
                                                           const Ptr<DTOBSProduct>& product);
    /// Saves that this version of the app cannot be used any more, and shows a dialog that the reader cannot
    /// close.
    static void invalidateCurrentVersion(const std::string& title, const std::string& message);
    /// Adds `change` to the number of badges that the reader has earned in the open book.
    static void changeBadgesForCurrentApp(int change);
};

} // namespace pagemoor
