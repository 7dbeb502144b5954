#include "platform/android/jni/PreferencesJni.h"
#include "services/preferences/SharedDataInterface.h"
#include "services/shared/LoginHandler.h"
#include "tests/platform/JavaTest.h"

using namespace pagemoor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Preferences : public JavaTest {
protected:
    UserPreferencesController& preferences = UserPreferencesController::sharedController();
};

TEST_F(Preferences, ListTitlesWithoutDuplicates) {
    EXPECT_THAT(preferences.getDownloadedProducts(), IsEmpty());
    for (const char* id : {"fox", "owl", "fox"}) preferences.saveToDownloadedItems(id);
    EXPECT_EQ(getStringForKeyJNI("downloaded-products", ""), "fox;owl;");
    EXPECT_TRUE(preferences.alreadyDownloadedItem("owl"));
    setStringForKeyJNI("downloaded-products", "fox;owl;fox;");
    preferences.removeDownloadedProduct("fox");
    EXPECT_THAT(preferences.getDownloadedProducts(), ElementsAre("owl"));

    preferences.saveToLoggedUserProductsList("kit");
    for (const char* id : {"kit", "hen"}) preferences.saveToPurchasedProductsList(id);
    EXPECT_THAT(preferences.getPurchasedProducts(), ElementsAre("hen"));
    preferences.clearLoggedUserPurchasedList();
    EXPECT_THAT(preferences.getLoggedUserProducts(), IsEmpty());
}

TEST_F(Preferences, StoreInstalledVersionsAndUpdates) {
    EXPECT_EQ(preferences.getBSVersionFromInstalledApp("fox"), "1.0.2");
    EXPECT_EQ(preferences.getResourceVersion("fox"), -1);
    preferences.saveResourceVersion("fox", 2);
    preferences.saveProductHasUpdate("fox", true);
    EXPECT_EQ(preferences.getResourceVersion("fox"), 2);
    EXPECT_TRUE(preferences.getProductHasUpdate("fox"));
    preferences.changeBadgesForApp("fox", 3);
    preferences.changeBadgesForApp("fox", -5);
    EXPECT_EQ(preferences.getBadgesForApp("fox"), 0);
}

TEST_F(Preferences, InvalidateOnlyOneVersionOfTheApp) {
    EXPECT_TRUE(preferences.isCurrentVersionValid());
    preferences.invalidateCurrentVersion();
    EXPECT_FALSE(preferences.isCurrentVersionValid());
    write("settings.json", R"({"version": "1.3"})");
    reopen();
    EXPECT_TRUE(preferences.isCurrentVersionValid());
}

TEST_F(Preferences, SeparateBookVariablesFromStoreData) {
    for (const char* value : {"Zoë — 7", "IRMÃ»", "Żółw"}) {
        preferences.setVariableValue("name", value);
        EXPECT_EQ(preferences.getVariableValue("name"), value);
    }
    LoginHandler::sharedInstance().doLogin("fox@example.org");
    preferences.cacheResponse("list", "[]");
    for (const char* name : {"email-user", "purchased-products", "Bookshelf_list", "valid-version-1.2.0"}) {
        preferences.setVariableValue(name, "");
        EXPECT_EQ(preferences.getVariableValue(name), "");
    }
    EXPECT_EQ(preferences.getFromCache("list"), "[]");
    EXPECT_EQ(LoginHandler::sharedInstance().retrieveEmail(), "fox@example.org");
    LoginHandler::sharedInstance().doLogoff();
    EXPECT_FALSE(LoginHandler::sharedInstance().isLogged());
}

TEST_F(Preferences, StoreNumbersAsTexts) {
    using Shared = SharedDataInterface;
    EXPECT_EQ(Shared::getIntForKey("n", 4), 4);
    EXPECT_TRUE(Shared::getBoolForKey("b", true));
    Shared::setIntForKey("n", -3);
    Shared::setFloatForKey("f", 1.5f);
    Shared::setStringForKey("b", "2");
    EXPECT_EQ(Shared::getIntForKey("n", 4), -3);
    EXPECT_EQ(Shared::getStringForKey("f"), "1.500000");
    EXPECT_EQ(Shared::getFloatForKey("f", 0), 1.5f);
    EXPECT_FALSE(Shared::getBoolForKey("b", true));
    for (const char* text : {"a", "a", "b"}) Shared::addToStringList("list", text);
    EXPECT_THAT(Shared::getStringListForKey("list"), ElementsAre("a", "a", "b"));
    Shared::clearStringList("list");
    EXPECT_THAT(Shared::getStringListForKey("list"), IsEmpty());
}

} // namespace
