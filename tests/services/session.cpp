#include "services/account/WSUserInterface.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/download/DownloadManager.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/shared/LoginHandler.h"
#include "tests/services/StoreTest.h"

/// The connection may be lost during any request. The request must then report an error, and it must succeed
/// when it is repeated.
TEST_F(StoreTest, RepeatsRequestsAfterALostConnection) {
    auto& preferences = UserPreferencesController::sharedController();
    auto& accounts = WSUserInterface::sharedInstance();
    auto& shop = InAppPurchaseInterface::sharedInstance();
    std::string answer;
    auto asker = kiv::util::make<ResponseRecorder>(answer);
    struct Step {
        const char* name;
        std::function<void()> ask;
        std::function<bool()> isDone;
    };
    const Step steps[] = {
        {"catalogue", [] { WSProductInterface::getSingleProductList(); },
         [] { return !DBResponseManager::getSingleProductListFromCache().empty(); }},
        {"account",
         [&] {
             accounts.registerUserSimplified({"Ann", "a@example.org", "pass", "", "1980", "EN-US"},
                                             asker.get());
         },
         [] { return LoginHandler::sharedInstance().isLogged(); }},
        {"restore", [&] { shop.restoreProducts(asker.get()); },
         [&] { return preferences.hasAlreadyRestored(); }},
        {"purchase", [&] { shop.purchaseProduct("owl.full", asker.get()); },
         [&] { return !preferences.getPurchasedProducts().empty(); }},
        {"download",
         [] {
             DownloadManager::sharedInstance().downloadProduct(
                 DBResponseManager::getSingleProductFromCacheByInAppId("fox.full"));
         },
         [&] { return preferences.alreadyDownloadedItem("fox.full"); }},
    };
    auto passFrames = [&](int n) {
        while (n--) runFrame();
    };
    for (const Step& step : steps) {
        SCOPED_TRACE(step.name);
        // A download consists of several responses. It is interrupted after each of them.
        const bool isDownload = step.name == std::string("download");
        for (int frames = 0; frames < (isDownload ? 5 : 1); ++frames) {
            answer.clear();
            step.ask();
            passFrames(frames);
            events.lines.clear();
            java.changeSettings(R"({"offline": true})");
            passFrames(3);
            EXPECT_FALSE(step.isDone());
            // A purchase reports no error, because its result is still unknown.
            const bool isPurchase = step.name == std::string("purchase");
            EXPECT_TRUE(isPurchase || answer + testing::PrintToString(events.lines) != "{}") << frames;
            java.changeSettings(R"({"offline": false})");
            passFrames(3);
        }
        step.ask();
        passFrames(20);
        EXPECT_TRUE(step.isDone());
    }
}

TEST_F(StoreTest, IgnoresALoginAfterLogoff) {
    auto& accounts = WSUserInterface::sharedInstance();
    std::string answer;
    auto asker = kiv::util::make<ResponseRecorder>(answer);
    const auto enter = [&](const std::string& name) {
        accounts.registerUserSimplified({name, name + "@example.org", "pass", "", "1980", "EN-US"},
                                        asker.get());
    };
    enter("ann");
    accounts.logoff(asker.get());
    for (int i = 0; i < 20; ++i) runFrame();
    EXPECT_FALSE(LoginHandler::sharedInstance().isLogged());
    enter("bo");
    for (int i = 0; i < 20; ++i) runFrame();
    EXPECT_EQ(LoginHandler::sharedInstance().retrieveEmail(), "bo@example.org");
    EXPECT_EQ(answer, "yes;yes;");
}
