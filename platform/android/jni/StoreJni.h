/*
 * Passes the requests of the store to Java, with one or two `JavaClass` constants for each group
 * of functions. A function mostly hands its arguments on in the order that the Java method
 * expects; a few add a log line, a constant or the current location first. Requests that return
 * nothing only start the work, so their callers must not expect a result when the function
 * returns. Passwords and registration forms are wrapped in `Secret` on the way. For prices, the
 * list of products has to be set before the inventory is queried.
 */
#pragma once

#include "platform/android/DeviceLog.h"
#include "platform/android/JavaClass.h"
#include "platform/android/jni/UtilJni.h"
#include "utility/PMStringUtil.h"

/// Calls of the store to the Java side: files, products, accounts, purchases, the network and usage records.
/// Some functions return their result immediately. All other responses arrive later, through the functions in
/// `natives.cpp`.
namespace pagemoor {

// --- Files
inline constexpr JavaClass resourceJava{"org/pagemoor/lib/jni/PMResourceManagerJni", "libPMResourceManager"};

/// `part` is the position of the file among the `parts` files of its title, as a fraction. It is 0.5 for the
/// second of four files.
inline void downloadContentJni(const std::string& file, const std::string& destination, bool queued,
                               const std::string& id, bool update, float part, int parts, int resourceVersion,
                               const std::string& etag) {
    writeDeviceLog(LogPriority::Debug, resourceJava.logTag,
                   "downloadContentJNI(Id=" + id + "; File=" + file + ")");
    // The order of these nine arguments is that of the Java method. Several neighbours have the
    // same type, such as `file` and `destination`, so the compiler does not notice if they are
    // swapped.
    resourceJava.call("downloadContent", file, destination, queued, id, update, part, parts, resourceVersion,
                      etag);
}
inline void listFilesInS3FolderAsyncJni(const std::string& id, const std::string& folder) {
    // An empty folder ends here with a log entry and no request. No response follows in this case,
    // so a caller that waits for one must not pass an empty folder.
    if (folder.empty())
        return writeDeviceLog(LogPriority::Error, resourceJava.logTag, "Tried to list empty folder.");
    resourceJava.call("listFilesInFolderAsync", id, folder);
}
inline void deleteContentJni(const std::string& path) { resourceJava.call("deleteContent", path); }
inline void copyFileJni(const std::string& name, const std::string& source, const std::string& folder) {
    resourceJava.call("copyFile", name, source, folder);
}
// Returns the names directly, while `listFilesInS3FolderAsyncJni` only starts a request and needs
// an id to go with it.
inline std::vector<std::string> listFilesInFolderJNI(const std::string& folder) {
    return resourceJava.call<std::vector<std::string>>("listFilesInFolder", folder);
}
inline std::vector<std::string> listFilesInFolderWithExtensionJni(const std::string& folder,
                                                                  const std::string& extension) {
    return resourceJava.call<std::vector<std::string>>("listFilesInFolderWithExtension", folder, extension);
}
inline bool isWaitingInQueueForDownloadJNI(const std::string& id) {
    return resourceJava.call<bool>("isWaitingInQueueForDownload", id);
}

// --- Products
inline constexpr JavaClass productJava{"org/pagemoor/lib/jni/PMWSProductJni", "libPMWSProduct",
                                       "Failed to find class of %s", nullptr};

// Returns nothing, because the price arrives later. `getPriceFromTablePrice` is the function that
// gives a price immediately.
inline void getPriceFromStoreJni(const std::string& sku) { productJava.call("getPriceFromStore", sku); }
/// Requests the list of all titles in the store. The Java side returns `tellListeners` and `fromServer`
/// unchanged, together with the response.
inline void getSingleProductListJNI(const std::string& language, bool tellListeners, bool fromServer) {
    // The location is asked from Java again for each request and converted to upper case, so "de"
    // is sent as "DE". The language is sent as the caller wrote it.
    productJava.call("getSingleProductList", "google", PMStringUtil::ToUpperCase(getCurrentLocationJni()),
                     language, tellListeners, fromServer);
}
// The two flags stand side by side and have the same type, so keep their order: `tellListeners`
// first, then `fromServer`.
inline void getProductDetailsJNI(const std::string& productId, bool tellListeners, bool fromServer) {
    productJava.call("getProductDetails", productId, tellListeners, fromServer);
}

// --- Accounts
inline constexpr JavaClass accountJava{"org/pagemoor/lib/jni/PMWSUserControllerJni", "libPMWSUserController",
                                       "Failed to find class of %s", nullptr};

inline void loginJNI(const std::string& email, const std::string& password, const std::string& language) {
    // Only the password is wrapped in `Secret`. The email and the language are passed as plain
    // texts.
    accountJava.call("login", email, Secret{password}, language);
}
inline void forgotPasswordJNI(const std::string& email, const std::string& language) {
    accountJava.call("forgotPassword", email, language);
}
/// `form` contains the nine texts of the registration form. All texts are secret, because some are passwords.
inline void registerUserJNI(const std::array<std::string, 9>& form, const std::string& language) {
    // `std::apply` spreads the array into nine separate arguments, each in its own `Secret`, and
    // the language follows as the tenth. The order in the array is therefore the order of the Java
    // parameters. The size is part of the type, so a form of another length does not compile.
    std::apply([&](auto&... text) { accountJava.call("registerUser", Secret{text}..., language); }, form);
}
inline void changePasswordJNI(const std::string& email, const std::string& oldPassword,
                              const std::string& newPassword, const std::string& confirmation,
                              const std::string& language) {
    // The old password comes first, then the new one and its confirmation. The two new texts are
    // not compared here; both go to Java as they are.
    accountJava.call("changePassword", email, Secret{oldPassword}, Secret{newPassword}, Secret{confirmation},
                     language);
}
inline void syncBooksJNI(const std::string& email, const std::string& language) {
    accountJava.call("syncBooks", email, language);
}
inline void registerUserSimplifiedJNI(const std::array<std::string, 6>& form) {
    // Works like `registerUserJNI`, but with six texts and no language, so the Java method
    // receives exactly six arguments.
    std::apply([&](auto&... text) { accountJava.call("registerUserSimplified", Secret{text}...); }, form);
}

// --- Transactions and version
inline constexpr JavaClass transactionJava{"org/pagemoor/lib/jni/PMWSTransactionJni", "libPMWSTransaction",
                                           "Failed to find class of %s", nullptr};
inline constexpr JavaClass versionJava{"org/pagemoor/lib/jni/PMWSVersionJni", "libPMWSVersion",
                                       "Failed to find class of %s", nullptr};

// `products` is a single text and not a vector as in `setSKUListJNI`, so the caller has to put
// several products into one text first.
inline void registerPackJNI(const std::string& email, const std::string& packId,
                            const std::string& transaction, const std::string& products) {
    transactionJava.call("registerPack", email, packId, transaction, products);
}
inline void validateVersionJNI(const std::string& language) { versionJava.call("validateVersion", language); }

// --- Billing
inline constexpr JavaClass billingJava{"org/pagemoor/lib/jni/PMInAppPurchaseJni", "libPMInAppPurchase"};

// Call this before `queryInventoryAsyncJNI`, which takes no arguments and relies on the list set
// here.
inline void setSKUListJNI(const std::vector<std::string>& skus) { billingJava.call("setSKUList", skus); }
/// Requests the prices of the products that were passed to `setSKUListJNI`.
inline void queryInventoryAsyncJNI() { billingJava.call("queryInventoryAsync"); }
// Only the SKU is written to the log, not the payload. The outcome of the purchase is not yet
// known when this function returns.
inline void launchPurchaseJNI(const std::string& sku, int requestCode, const std::string& payload) {
    writeDeviceLog(LogPriority::Info, billingJava.logTag, "launchPurchaseJNI: " + sku);
    billingJava.call("launchPurchase", sku, requestCode, payload);
}
/// The Java method `showRestoreDialog` expects the message before the title.
inline void showRestoreDialogJNI(const std::string& ids, const std::string& title, const std::string& message,
                                 const std::string& confirm, const std::string& cancel) {
    // The swap happens only in this line. Callers pass the title before the message, as they do
    // for `showUninstallConfirmationJNI`.
    billingJava.call("showRestoreDialog", ids, message, title, confirm, cancel);
}
inline void queryInventoryJNI() { billingJava.call("queryInventory"); } ///< not used
inline void consumeAsyncJNI(const std::string& sku) { billingJava.call("consumeAsync", sku); }

// --- Network
inline constexpr JavaClass networkJava{"org/pagemoor/lib/jni/PMNetworkStatusJni", "libPMNetworkStatus"};

/// The next two functions return true if the Java side does not respond. Otherwise the reader would see a
/// wrong error message.
inline bool isReachableJNI() { return networkJava.callOr(true, "isReachable"); }
inline bool isServerAliveJNI() { return networkJava.callOr(true, "isServerAlive"); }
// Unlike the two functions above, this one names no fallback of its own, because a missing answer
// must not count as true here.
inline bool getJustInstalledAppJNI() { return networkJava.call<bool>("getJustInstalledApp"); }

// --- Titles on the device
inline constexpr JavaClass uninstallJava{"org/pagemoor/lib/jni/PMProductHandlerJni", "libPMProductHandler"};
inline constexpr JavaClass standaloneJava{"org/pagemoor/lib/jni/PMStandaloneProductHandlerJni",
                                          "libPMStandaloneProductHandler"};

inline void showUninstallConfirmationJNI(const std::string& title, const std::string& message,
                                         const std::string& confirm, const std::string& cancel) {
    // The Java method takes the title before the message, in contrast to `showRestoreDialog`. Do
    // not copy the argument order from one dialog to the other.
    uninstallJava.call("showUninstallConfirmation", title, message, confirm, cancel);
}
inline bool hasStandaloneAppInstalledJNI(const std::string& app) {
    return standaloneJava.call<bool>("hasStandaloneAppInstalled", app);
}
// Gives no sign of whether the app was opened. A caller that needs to know if it is installed asks
// `hasStandaloneAppInstalledJNI` first.
inline void openStandaloneAppJNI(const std::string& app) { standaloneJava.call("openStandaloneApp", app); }
inline void openStoreUrlJNI(const std::string& address) { standaloneJava.call("openStoreUrl", address); }

// --- Usage records and rating
inline constexpr JavaClass analyticsJava{"org/pagemoor/lib/jni/PMAnalyticsJni", "PMJniHelper",
                                         "Failed to find class of %s", nullptr};
inline constexpr JavaClass ratingJava{"org/pagemoor/lib/jni/PMAppiraterJni", "libPMAppirater"};

inline void sendUserUsageDataJni(const std::string& date, int daysSinceFirstAccess, int accessedDays,
                                 const std::string& id) {
    // The days since the first access come before the number of days with access. Both are
    // integers, so swapped values would be sent without an error.
    analyticsJava.call("sendUserUsageData", date, daysSinceFirstAccess, accessedDays, id);
}
// `newUser` comes before `newPayingUser`, and the compiler accepts them in either order. The
// revenue is a float, which holds about seven significant digits.
inline void sendUserRevenueDataJni(const std::string& date, float revenue, bool newUser, bool newPayingUser,
                                   const std::string& id) {
    analyticsJava.call("sendUserRevenueData", date, revenue, newUser, newPayingUser, id);
}
inline void rateAppJni() { ratingJava.call("rateApp"); }

} // namespace pagemoor
