#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// The values of the store and of books that are kept when the app ends. The Java side stores them. This
/// class has no cache, so it always returns the current values.
class UserPreferencesController {
public:
    using Ids = std::vector<std::string>;

    static UserPreferencesController& sharedController();

    // --- The reader
    std::string getUserEmail() const;
    void storeUserEmail(const std::string& email);
    /// The next two functions read and change the lock for purchases. The app ignores this lock.
    bool isLocked() const;
    void setLock(bool locked);
    /// The next two functions read and save whether the reader has ever restored earlier purchases.
    bool hasAlreadyRestored() const;
    void setFirstRestore();

    // --- Titles, identified by their in-app ids. A list contains each id only once.
    Ids getDownloadedProducts() const;
    bool alreadyDownloadedItem(const std::string& id) const;
    void saveToDownloadedItems(const std::string& id);
    void removeDownloadedProduct(const std::string& id);
    /// Returns the store's description of a title, as it was when the title was downloaded. Returns an empty
    /// text if the description is unknown.
    std::string getDownloadedRecord(const std::string& id) const;
    void saveDownloadedRecord(const std::string& id, const std::string& record);
    Ids getPurchasedProducts() const;
    /// Does nothing if the product already belongs to the reader's account.
    void saveToPurchasedProductsList(const std::string& id);
    /// Returns whether the product was bought on this device or belongs to the reader's account.
    bool hasBought(const std::string& id) const;
    Ids getLoggedUserProducts() const;
    void saveToLoggedUserProductsList(const std::string& id);
    void clearLoggedUserPurchasedList();
    /// The next four functions read and change the pack, which contains titles that the reader can buy.
    Ids getPackProducts() const;
    void setPackProducts(const Ids& ids);
    void addToPackProducts(const std::string& id);
    void clearPackProductsList();
    /// The next five functions access a list of titles and the id of an item. The app does not use these
    /// values.
    Ids getScrollProducts() const;
    void addToScrollProducts(const std::string& id);
    void clearScrollProductsList();
    std::string getIdOfActiveItem() const;
    void saveIdOfActiveItem(const std::string& id);

    // --- Installed titles, identified by their product ids
    /// Returns the version of the app that installed the title. The first versions did not save this value,
    /// so the default is "1.0.2".
    std::string getBSVersionFromInstalledApp(const std::string& productId) const;
    void saveBSVersionFromInstalledApp(const std::string& productId, const std::string& version);
    /// Returns -1 if the title was never installed. The value is kept when the title is removed.
    int getResourceVersion(const std::string& productId) const;
    void saveResourceVersion(const std::string& productId, int version);
    bool getProductHasUpdate(const std::string& productId) const;
    void saveProductHasUpdate(const std::string& productId, bool hasUpdate);
    /// Returns the titles in which the reader has ever earned badges. The list includes titles that were
    /// removed.
    Ids getProductsWithBadges() const;
    void addToProductsWithBadges(const std::string& productId);
    int getBadgesForApp(const std::string& productId) const;
    /// Adds `change` to the number of badges. The result is never negative.
    void changeBadgesForApp(const std::string& productId, int change);

    // --- This version of the app. It is valid until the server rejects it.
    bool isCurrentVersionValid() const;
    void invalidateCurrentVersion();

    // --- Variables of books. A book cannot access the values of the store. If a variable has the name of
    // such a value, the first function returns an empty text, and the second function has no effect.
    std::string getVariableValue(const std::string& name) const;
    void setVariableValue(const std::string& name, const std::string& value);

    // --- Cached responses of the store
    std::string getFromCache(const std::string& key) const;
    void cacheResponse(const std::string& key, const std::string& text);

    /// The next two functions convert a list of ids to a text and back. The text contains a ";" after each
    /// id.
    static std::string serializeList(const Ids& ids);
    static Ids deserializeList(const std::string& text);

private:
    UserPreferencesController() = default;
};

inline UserPreferencesController& preferences() { return UserPreferencesController::sharedController(); }

} // namespace pagemoor
