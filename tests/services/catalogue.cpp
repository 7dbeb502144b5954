#include "DTO/book/ErrorContext.h"
#include "platform/android/jni/PreferencesJni.h"
#include "services/catalogue/DBResponseCache.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/UserPreferencesInterface.h"
#include "services/catalogue/WSProductInterface.h"
#include "tests/services/StoreTest.h"
#include "utility/Clock.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

using Manager = DBResponseManager;

class TitleCatalogue : public StoreTest {};

TEST_F(TitleCatalogue, IsAvailableImmediatelyAfterARestart) {
    WSProductInterface::getSingleProductList();
    EXPECT_THAT(waitForEvent("fresh"), ElementsAre("fresh p-fox p-owl p-kit p-hen"));
    reopen();
    WSProductInterface::getSingleProductList();
    EXPECT_THAT(events.lines, ElementsAre("cached p-fox p-owl p-kit p-hen"));
    EXPECT_THAT(waitForEvent("fresh"), testing::SizeIs(2));

    write("offline", "");
    WSProductInterface::getSingleProductList();
    EXPECT_THAT(waitForEvent("no list"), ElementsAre("cached p-fox p-owl p-kit p-hen", "no list "));
    EXPECT_EQ(Manager::getSingleProductFromCacheByProductId("p-owl")->inAppId, "owl.full");
    // Without the saved replies of the server, the app starts as on a new device, so no titles may remain.
    java.saveAppData();
    std::filesystem::remove(data / "replies.json");
    reopen();
    EXPECT_FALSE(Manager::getSingleProductFromCacheByInAppId("owl.full"));
}

TEST_F(TitleCatalogue, UsesALanguageThatChangedDuringTheRequest) {
    write("catalogue/products/US_ES-MX.json",
          R"({"success":true,"content":{"list":[)" + createTitle("fox", "1.99", "1", true) + "]}}");
    WSProductInterface::getSingleProductList();
    language = "ES-MX";
    EXPECT_THAT(waitForEvent("fresh"), ElementsAre("fresh p-fox"));
    // The language changes back and forth while all requests are pending.
    for (const char* next : {"ES-MX", "EN-US", "ES-MX"}) {
        language = next;
        WSProductInterface::getSingleProductList();
    }
    waitForEvent("fresh");
    for (int i = 0; i < 100; ++i) runFrame();
    EXPECT_EQ(events.lines.back(), "fresh p-fox");
    language = "EN-US";
    EXPECT_THAT(Manager::getSingleProductListFromCache(), IsEmpty());
}

TEST_F(TitleCatalogue, ForgetsRequestsWithoutAResponse) {
    using kiv::util::Clock;
    Clock::freezeAllClocksAt(0);
    java.changeSettings(R"({"troubles": {"products": "silent"}})");
    for (int minutes = 0; minutes < 10; ++minutes) {
        WSProductInterface::getSingleProductList();
        Clock::advance(60'000'000);
    }
    java.changeSettings(R"({"troubles": {}})");
    java.takeJavaCalls();
    language = "ES-MX";
    WSProductInterface::getSingleProductList();
    for (int i = 0; i < 100; ++i) runFrame();
    Clock::release();
    EXPECT_LE(std::ranges::count_if(
                  java.takeJavaCalls(),
                  [](const auto& call) { return call.find("getSingleProductList") != std::string::npos; }),
              2);
}

TEST_F(TitleCatalogue, ReadsUnusualAndInvalidReplies) {
    auto read = [&](const std::string& reply) {
        Manager::parseSingleProductListResponse(reply, true);
        return std::exchange(events.lines, {}).at(0);
    };
    EXPECT_EQ(read(R"({"success":true,"content":{"list":[{"productId":7,"inAppId":"s","bundleName":"b",
        "resourcesVersion":3,"price":2.5,"visible":"yes","available":"true"},"odd",null,[]]}})"),
              "fresh 7  ");
    auto product = Manager::getSingleProductFromCacheByInAppId("s");
    EXPECT_EQ(product->iconPath, "b/Resources/3/ipad/Icon.png");
    EXPECT_EQ(product->stripePath, "b/Resources/3/Stripe.png");
    EXPECT_EQ(product->price, "2.500000");
    EXPECT_EQ(product->productIndex, -1);
    EXPECT_FALSE(product->isFree);
    EXPECT_FALSE(product->visible);
    EXPECT_TRUE(product->available);
    EXPECT_THAT(Manager::excludeProductsWithoutMandatoryFields({product}), IsEmpty());
    EXPECT_EQ(read(R"({"success":true,"content":{"list":[{"productId":"a","inAppId":"s"},
        {"productId":"b","inAppId":"s"}]}})"),
              "fresh a");

    // The "content" may also be a string that contains JSON. If a reply cannot be read, the last list is
    // kept.
    EXPECT_EQ(read(R"({"success":"true","content":"{\"list\":[{\"productId\":\"p\"}]}"})"), "fresh p");
    for (const char* reply : {"", "{", "[]", R"({"success":false})", R"({"success":1,"content":{}})"})
        EXPECT_EQ(read(reply), "no list ") << reply;
    EXPECT_EQ(read(R"({"success":false,"message":"closed"})"), "no list closed");
    EXPECT_EQ(read(R"({"success":true})"), "cached p");

    EXPECT_EQ(read(Manager::getSuccessResponse(R"([{"productId":"q"}])", true)), "fresh q");
    EXPECT_EQ(DBResponseCache::getSingleProductJSONById("q"), R"({"productId":"q"})");
    EXPECT_EQ(read(Manager::getFailureResponse()), "no list ");
}

TEST_F(TitleCatalogue, ReportsTitlesThatReadersCannotGet) {
    BookErrorLog::shared().takeNewErrors();
    // The keys of each title, and a part of the expected message. Nothing is reported if a title is hidden or
    // announced on purpose, or if it is free.
    const std::pair<std::string, const char*> titles[] = {
        {R"("visible":true,"available":true)", nullptr},
        {R"("visible":false)", nullptr},
        {R"("visible":true,"available":false)", nullptr},
        {R"("available":true)", R"(has no "visible")"},
        {R"("visible":true)", R"(has no "available")"},
        {R"("visible":true,"available":true,"isInAppPurchase":false,"price":"0")", nullptr},
        {R"("visible":true,"available":true,"isInAppPurchase":false,"price":"1.99")",
         R"(without a "storeUrl")"},
    };
    for (const auto& [keys, message] : titles) {
        Manager::parseSingleProductListResponse(
            R"({"success":true,"content":{"list":[{"productId":"p","inAppId":"s","bundleName":"b",
               "resourcesVersion":"1",)" +
                keys + "}]}}",
            true);
        const auto errors = BookErrorLog::shared().takeNewErrors();
        if (message)
            EXPECT_THAT(errors, ElementsAre(HasSubstr(message))) << keys;
        else
            EXPECT_THAT(errors, IsEmpty()) << keys;
    }
}

TEST_F(TitleCatalogue, ReportsChangedNamesOfDownloadedTitles) {
    const std::string title = createTitle("fox", "1", "1", true);
    write("files/fox/Resources/obb/assets/book.plist", "");
    preferences().saveToDownloadedItems("fox.full");
    preferences().saveDownloadedRecord("fox.full", title);
    auto read = [&](const std::string& list) {
        BookErrorLog::shared().takeNewErrors();
        Manager::parseSingleProductListResponse(R"({"success":true,"content":{"list":[)" + list + "]}}",
                                                true);
        return BookErrorLog::shared().takeNewErrors();
    };
    EXPECT_THAT(read(title), IsEmpty());
    for (const std::string key : {"inAppId", "productId", "bundleName"}) {
        // If a list contains a key twice, the first value counts.
        EXPECT_THAT(read("{\"" + key + "\":\"new\"," + title.substr(1)),
                    ElementsAre(HasSubstr("The \"" + key + "\" of the title \"fox.full\" was changed")));
    }
    EXPECT_THAT(read(R"({"inAppId":"hen","bundleName":"hen",)" + title.substr(1)), IsEmpty())
        << "this is another title, for example in another language";
}

TEST_F(TitleCatalogue, SavesOnlyTheLatestDetailsOfATitle) {
    Manager::parseSingleProductListResponse(
        R"({"success":true,"content":{"list":[)" + createTitle("fox", "1", "1", true) + "]}}", true);
    for (const char* name : {"Fox", "The Fox&#8217;s Den"})
        Manager::parseProductDetails(R"({"success":true,"content":{"productId":"p-fox","language":"EN-US",)"
                                     R"("title":")" +
                                         std::string(name) + "\"}}",
                                     false, true);
    events.lines.clear();
    WSProductInterface::getProductDetails("p-fox");
    EXPECT_THAT(events.lines, ElementsAre("details The Fox’s Den, fox/Resources/Screenshots/EN-US"));
    EXPECT_EQ(getStringForKeyJNI("Bookshelf_productDetails_EN-US", ""),
              R"([{"productId":"p-fox","language":"EN-US","title":"The Fox&#8217;s Den"}])");
    events.lines.clear();
    language = "ES-MX";
    WSProductInterface::getProductDetails("p-fox");
    EXPECT_THAT(events.lines, IsEmpty()) << "details in another language must not be shown";
}

TEST_F(TitleCatalogue, ComparesAppVersions) {
    auto suits = [&](const char* app, const char* lowest) {
        write("settings.json", R"({"version":")" + std::string(app) + "\"}");
        reopen();
        return Manager::isCurrentVersionAppOkForDownload(lowest);
    };
    EXPECT_TRUE(suits("1.10", "1.9"));
    EXPECT_TRUE(suits("", "1.9")); // the version of the app is unknown
    EXPECT_TRUE(suits("1.2", "1.2.0"));
    EXPECT_TRUE(suits("1", ""));
    EXPECT_FALSE(suits("2", "2.0.1"));
}

TEST_F(TitleCatalogue, OffersMissingTitlesAsAPack) {
    WSProductInterface::getSingleProductList();
    waitForEvent("fresh");
    UserPreferencesController::sharedController().saveToPurchasedProductsList("owl.full");
    // The title "kit" is not available yet, and "hen" is free.
    auto pack = UserPreferencesInterface::getPackProductList();
    ASSERT_EQ(pack.size(), 1u);
    EXPECT_EQ(pack[0]->inAppId, "fox.full");
}

} // namespace
