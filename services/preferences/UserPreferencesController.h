#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// What the store and the books remember from one run to the next. The Java side keeps it; nothing is kept
/// here, so a value written is what the next reader gets.
class UserPreferencesController {
public:
    using Ids = std::vector<std::string>;

    static UserPreferencesController& sharedController();

    // --- The reader
    std::string getUserEmail() const;
    void storeUserEmail(const std::string& email);
    bool isLocked() const;
    void setLock(bool locked);
    bool hasAlreadyRestored() const;
    void setFirstRestore();

    // --- Titles, by their in-app ids. Each list has an id once.
    Ids getDownloadedProducts() const;
    bool alreadyDownloadedItem(const std::string& id) const;
    void saveToDownloadedItems(const std::string& id);
    void removeDownloadedProduct(const std::string& id);
    /// What the store said of a title when it came to the device; "" when nobody knows.
    std::string getDownloadedRecord(const std::string& id) const;
    void saveDownloadedRecord(const std::string& id, const std::string& record);
    Ids getPurchasedProducts() const;
    /// Those that the reader's account has already are not bought again.
    void saveToPurchasedProductsList(const std::string& id);
    /// Here, or with the reader's account.
    bool hasBought(const std::string& id) const;
    Ids getLoggedUserProducts() const;
    void saveToLoggedUserProductsList(const std::string& id);
    void clearLoggedUserPurchasedList();
    Ids getPackProducts() const;
    void setPackProducts(const Ids& ids);
    void addToPackProducts(const std::string& id);
    void clearPackProductsList();
    Ids getScrollProducts() const;
    void addToScrollProducts(const std::string& id);
    void clearScrollProductsList();
    std::string getIdOfActiveItem() const;
    void saveIdOfActiveItem(const std::string& id);

    // --- Installed titles, by their product ids
    /// The version of the app that installed it; "1.0.2" for those older than this record.
    std::string getBSVersionFromInstalledApp(const std::string& productId) const;
    void saveBSVersionFromInstalledApp(const std::string& productId, const std::string& version);
    /// -1 when it is not installed.
    int getResourceVersion(const std::string& productId) const;
    void saveResourceVersion(const std::string& productId, int version);
    bool getProductHasUpdate(const std::string& productId) const;
    void saveProductHasUpdate(const std::string& productId, bool hasUpdate);
    /// Those in which the reader earned some, also once they are gone.
    Ids getProductsWithBadges() const;
    void saveToProductsWithBadges(const std::string& productId);
    int getBadgesForApp(const std::string& productId) const;
    /// Never falls below 0.
    void changeBadgesForApp(const std::string& productId, int change);

    // --- This version of the app: good until the server refuses it
    bool isCurrentVersionValid() const;
    void invalidateCurrentVersion();

    // --- Variables of books, in the form of records' texts. A book cannot reach what is the store's: such
    // names read as empty, and writing them does nothing.
    std::string getVariableValue(const std::string& name) const;
    void setVariableValue(const std::string& name, const std::string& value);

    // --- Replies of the store
    std::string getFromCache(const std::string& key) const;
    void cacheResponse(const std::string& key, const std::string& text);

    /// Every id is followed by a ";".
    static std::string serializeList(const Ids& ids);
    static Ids deserializeList(const std::string& text);

private:
    UserPreferencesController() = default;
};

inline UserPreferencesController& preferences() { return UserPreferencesController::sharedController(); }

} // namespace pagemoor
