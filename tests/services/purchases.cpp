#include "platform/android/jni/PreferencesJni.h"
#include "services/account/WSUserInterface.h"
#include "services/account/WSVersionInterface.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/UserPreferencesInterface.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/LoginHandler.h"
#include "tests/services/Shop.h"
#include "utility/Clock.h"

using kiv::util::Clock;
using kiv::util::make;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Purchases : public Shop {
protected:
    Purchases() {
        WSProductInterface::getSingleProductList();
        waitFor("fresh");
    }
    ~Purchases() override { Clock::release(); }
    void passFrames() {
        for (int i = 0; i < 10; ++i) passFrame();
    }

    UserPreferencesController& preferences = UserPreferencesController::sharedController();
    InAppPurchaseInterface& shop = InAppPurchaseInterface::sharedInstance();
    WSUserInterface& accounts = WSUserInterface::sharedInstance();
    std::string answer;
    Ptr<Asker> asker = make<Asker>(answer);
};

TEST_F(Purchases, BringTheTitle) {
    shop.requestProducts(DBResponseManager::getSingleProductListFromCache());
    EXPECT_THAT(waitFor("sold for owl"), ElementsAre("sold for fox.full 1.99", "sold for owl.full 2.99"));
    EXPECT_EQ(InAppPurchaseInterface::sharedInstance().getPriceFromInAppPurchase("hen.full"), 0);
    shop.purchaseProduct("owl.full", asker.get());
    EXPECT_THAT(waitFor("finished"), ElementsAre("changed", "size owl.full 346", "finished owl.full"));
    EXPECT_EQ(answer, "yes;");
    EXPECT_THAT(preferences.getPurchasedProducts(), ElementsAre("owl.full"));
    EXPECT_THAT(preferences.getPackProducts(), ElementsAre("fox.full"));
    EXPECT_TRUE(preferences.alreadyDownloadedItem("owl.full"));
}

TEST_F(Purchases, AreNotLostWhenNobodyWaits) {
    shop.purchaseProduct("fox.full", asker.get());
    asker = nullptr;
    waitFor("changed");
    EXPECT_EQ(answer, "");
    EXPECT_THAT(preferences.getPurchasedProducts(), ElementsAre("fox.full"));
    // A purchase is also recorded if the store no longer offers the title.
    shop.onPurchaseSuccess("old", "", "");
    EXPECT_THAT(preferences.getPurchasedProducts(), ElementsAre("fox.full", "old"));
}

TEST_F(Purchases, ComeWithTheFirstListInTheReadersLanguage) {
    language = "ES-MX";
    shop.onPurchaseSuccess("owl.full", "", "");
    WSProductInterface::getSingleProductList();
    waitFor("finished owl.full");
}

TEST_F(Purchases, OfACollectionBringWhatIsThereYet) {
    shop.onPurchaseSuccess(".fullcollection.4apps.enus", "", "");
    EXPECT_THAT(waitFor("finished owl.full"), testing::Not(Contains("not listed kit.full")));
    EXPECT_FALSE(preferences.hasBought("kit.full"));
}

TEST_F(Purchases, FailInWords) {
    java.takeCalls();
    shop.purchaseProduct("nothing", asker.get());
    passFrames();
    EXPECT_EQ(answer, "no : ;");
    EXPECT_THAT(java.takeCalls(), Contains(HasSubstr("showDialog")));
    write("offline", "");
    shop.purchaseProduct("fox.full", asker.get());
    EXPECT_THAT(java.takeCalls(), AllOf(Contains(HasSubstr("showDialog")),
                                        testing::Not(Contains(HasSubstr("launchPurchase")))));
    EXPECT_THAT(preferences.getPurchasedProducts(), IsEmpty());
}

TEST_F(Purchases, AreMadeOnceHoweverOftenTheButtonIsTouched) {
    std::string second;
    auto impatient = make<Asker>(second);
    java.takeCalls();
    shop.purchaseProduct("owl.full", asker.get());
    shop.purchaseProduct("owl.full", impatient.get());
    passFrames();
    EXPECT_EQ(answer + second, "yes;");
    EXPECT_EQ(
        std::ranges::count_if(java.takeCalls(), [](auto& c) { return c.find("launchPurchase") != c.npos; }),
        1);
}

TEST_F(Purchases, AreNotMadeOfWhatTheReaderHas) {
    accounts.loginSuccess("ann@example.org", {"owl.full"});
    java.takeCalls();
    shop.purchaseProduct("owl.full", asker.get());
    EXPECT_EQ(answer, "yes;");
    EXPECT_THAT(java.takeCalls(), testing::Not(Contains(HasSubstr("launchPurchase"))));
}

TEST_F(Purchases, CanBeTriedAgainAfterSilence) {
    Clock::stopAt(0);
    java.changeSettings(R"({"troubles": {"billing": "silent"}})");
    shop.purchaseProduct("owl.full", asker.get());
    passFrames();
    java.changeSettings(R"({"troubles": {}})");
    std::string second;
    auto refused = make<Asker>(second);
    shop.purchaseProduct("nothing", refused.get());
    passFrames();
    EXPECT_EQ(second, "no : ;");
    EXPECT_EQ(answer, "") << "nobody knows";
    Clock::advance(61'000'000);
    shop.purchaseProduct("owl.full", asker.get());
    passFrames();
    EXPECT_EQ(answer, "yes;");
}

TEST_F(Purchases, OfAllThatIsMissingLeaveOutWhatTheReaderHas) {
    DBResponseManager::parseSingleProductListResponse(
        R"({"success":true,"content":{"list":[)" + title("fox", "1.99", "1", true) + ',' +
            title("fox", "1.99", "1", true) + ',' + title("owl", "2.99", "1", true) + ',' +
            title("kit", "0.99", "1", false) + ',' + title("hen", "0", "1", true) + "]}}",
        true);
    EXPECT_EQ(UserPreferencesInterface::getMissingProducts().size(), 2u) << "nobody pays for what is to come";
    accounts.loginSuccess("ann@example.org", {"owl.full"});
    EXPECT_EQ(UserPreferencesInterface::getMissingProducts().size(), 1u);
    shop.onPurchaseSuccess(".fullcollection.1apps.enus", "", "");
    EXPECT_THAT(UserPreferencesInterface::getMissingProducts(), IsEmpty());
    EXPECT_THAT(preferences.getPurchasedProducts(), ElementsAre("fox.full"));
}

TEST_F(Purchases, AnswerWhoAskedForThem) {
    std::string second, third;
    auto refused = make<Asker>(second), restorer = make<Asker>(third);
    shop.purchaseProduct("owl.full", asker.get());
    shop.purchaseProduct("nothing", refused.get());
    java.changeSettings(R"({"dialogs": "reject"})");
    shop.restoreProducts(restorer.get());
    passFrames();
    EXPECT_EQ(answer, "yes;");
    EXPECT_EQ(second, "no : ;");
    EXPECT_EQ(third, "no : ;");
}

TEST_F(Purchases, ComeBackWithoutADownloadUnlessBooksAreSynchronised) {
    shop.restoreProducts(asker.get());
    passFrames();
    EXPECT_EQ(std::exchange(answer, ""), "yes;") << "there was nothing";
    write("purchases.json", R"({"owl.full":true})");
    shop.restoreProducts(asker.get());
    passFrames();
    EXPECT_EQ(answer, "yes;");
    EXPECT_TRUE(preferences.hasAlreadyRestored());
    EXPECT_FALSE(preferences.alreadyDownloadedItem("owl.full"));
    accounts.syncBooksSuccess({"owl.full"});
    waitFor("finished owl.full");
}

TEST_F(Purchases, BelongToAnAccount) {
    accounts.registerUserSimplified({"Ann", "ann@example.org", "hunter2", "", "1980", "EN-US"}, asker.get());
    passFrames();
    EXPECT_EQ(std::exchange(answer, ""), "yes;");
    EXPECT_EQ(LoginHandler::sharedInstance().retrieveEmail(), "ann@example.org");
    accounts.logoff(asker.get());
    EXPECT_EQ(std::exchange(answer, ""), "yes;");
    EXPECT_FALSE(LoginHandler::sharedInstance().isLogged());
    accounts.login("ann@example.org", "wrong", asker.get());
    passFrames();
    EXPECT_THAT(std::exchange(answer, ""), HasSubstr("no Error: "));
    for (const auto& call : java.takeCalls()) EXPECT_THAT(call, testing::Not(HasSubstr("hunter2")));
    accounts.login("ann@example.org", "wrong", asker.get());
    accounts.loginFail("L&#8217;adresse est inconnue");
    EXPECT_EQ(std::exchange(answer, ""), "no Error: L’adresse est inconnue;");

    // If a second login begins before the response to the first one, only the second receiver is called.
    std::string second;
    auto other = make<Asker>(second);
    accounts.login("ann@example.org", "wrong", asker.get());
    accounts.login("ann@example.org", "hunter2", other.get());
    accounts.loginSuccess("ann@example.org", {"fox.full", "owl.full"});
    EXPECT_EQ(answer + second, "yes;");
    EXPECT_THAT(preferences.getLoggedUserProducts(), ElementsAre("fox.full", "owl.full"));
    EXPECT_THAT(preferences.getPackProducts(), IsEmpty());

    accounts.login("ann@example.org", "hunter2", asker.get());
    for (const char* next : {"eve@example.org", "bop@example.org", "bob@example.org"})
        accounts.login(next, "his", asker.get());
    accounts.loginSuccess("Ann@example.org", {}); // a late response to a login that was replaced
    EXPECT_EQ(std::exchange(answer, ""), "");
    accounts.loginSuccess("bob@example.org", {});
    EXPECT_EQ(answer, "yes;");
    EXPECT_EQ(LoginHandler::sharedInstance().retrieveEmail(), "bob@example.org");
}

TEST_F(Purchases, EndWithTheAccountThatLostThem) {
    write("accounts.json", R"({"ann@example.org": {"titles": ["owl.full"]}})");
    accounts.loginSuccess("ann@example.org", {"fox.full", "owl.full"});
    accounts.updateTitles(asker.get());
    passFrames();
    EXPECT_EQ(answer, "yes;");
    EXPECT_FALSE(preferences.hasBought("fox.full"));
    EXPECT_TRUE(preferences.hasBought("owl.full"));
    EXPECT_FALSE(preferences.alreadyDownloadedItem("owl.full")) << "nobody asked for it";
    accounts.syncBooks("ann@example.org", asker.get());
    waitFor("finished owl.full");
    accounts.syncBooks("ann@example.org", asker.get());
    accounts.logoff(asker.get());
    passFrames();
    EXPECT_FALSE(preferences.hasBought("owl.full"));
}

TEST_F(Purchases, AnswerWhoAsksAgainAtOnce) {
    struct Insistent : Asker {
        using Asker::Asker;
        void onFailure(const std::string& title, const std::string& message) override {
            Asker::onFailure(title, message);
            WSUserInterface::sharedInstance().logoff(this);
        }
    };
    auto insistent = make<Insistent>(answer);
    accounts.forgotPassword("nobody@example.org", insistent.get());
    accounts.forgotPasswordFail("unknown");
    EXPECT_EQ(answer, "no Error: unknown;yes;");
}

TEST_F(Purchases, HearThatTheAppIsTooOld) {
    auto& versions = WSVersionInterface::sharedInstance();
    versions.validateVersion(asker.get());
    versions.onVersionValidated(false, false);
    versions.onVersionValidated(true, true);
    EXPECT_EQ(answer, "");
    EXPECT_THAT(news.lines, ElementsAre("valid"));
    versions.validateVersion(asker.get());
    versions.onVersionValidated(false, true);
    EXPECT_THAT(answer, HasSubstr("no Upgrade required"));
}

} // namespace
