#include "services/preferences/SharedDataInterface.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "services/usage/PMAnalytics.h"
#include "tests/services/StoreTest.h"
#include "utility/Clock.h"
#include "utility/JSONUtil.h"

using kiv::util::Clock;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Usage : public StoreTest {
protected:
    Usage() { Clock::freezeAllClocksAt(1'714'989'600'000'000); } // 6 May 2024
    ~Usage() override { Clock::release(); }

    static void advanceDays(int n) { Clock::advance(n * 86'400'000'000); }
    void runFrames() {
        for (int i = 0; i < 5; ++i) runFrame();
    }
    /// Returns one line of text for each record in a stored list. The line contains the values of `members`.
    static std::vector<std::string> getRecords(const char* list, std::initializer_list<const char*> members) {
        std::vector<std::string> lines;
        for (const auto& text : SharedDataInterface::getStringListForKey(list)) {
            std::string line;
            for (auto* member : members)
                line += (line.empty() ? "" : " ") + JSONUtil(text).getString(member).substr(0, 10);
            lines.push_back(line);
        }
        return lines;
    }
    static std::vector<std::string> getSessions() {
        return getRecords("Session", {"date", "days_since_first_access", "accessed_days"});
    }
    static std::vector<std::string> getRevenues() {
        return getRecords("Revenue", {"revenue", "new_user", "new_paid_user"});
    }
    /// Returns the records that the simulated server has received.
    std::vector<std::string> getReceivedRecords() {
        std::ifstream log(data / "usage.log");
        std::vector<std::string> lines;
        for (std::string line; std::getline(log, line);) lines.push_back(line);
        return lines;
    }

    PMAnalytics& usage = PMAnalytics::sharedInstance();
};

TEST_F(Usage, CountsEachDayOnce) {
    usage.addNewSession();
    usage.addNewSession();
    advanceDays(1);
    usage.addNewSession();
    reopen(); // simulates the end and restart of the app
    usage.addNewSession();
    advanceDays(30);
    usage.addNewSession();
    EXPECT_THAT(getSessions(), ElementsAre("2024-05-06 0 1", "2024-05-07 1 2", "2024-06-06 31 1"));
}

TEST_F(Usage, KeepsRecordsUntilTheServerConfirmsThem) {
    write("prices.json", R"({"org.pagemoor.desktop":1.99,"fox.full":2.99})");
    usage.addNewSession();
    // If pages change quickly, the price of the app is requested twice. It must be recorded as revenue only
    // once.
    usage.synchronize();
    usage.synchronize();
    java.changeSettings(R"({"troubles": {"usage": "error"}})");
    runFrames();
    EXPECT_THAT(getRevenues(), ElementsAre("1.990000 true true", "0.000000 false false"));
    EXPECT_THAT(getReceivedRecords(), IsEmpty());

    java.changeSettings(R"({"troubles": {"usage": "silent"}})");
    usage.synchronize();
    runFrames();
    java.changeSettings(R"({"troubles": {}})");
    usage.synchronize(); // sends nothing, because the responses to the last records are still pending
    runFrames();
    EXPECT_THAT(getReceivedRecords(), IsEmpty());
    Clock::advance(300'000'000);
    usage.synchronize();
    EXPECT_EQ(getSessions().size() + getRevenues().size(), 3u);
    runFrames();
    EXPECT_EQ(getReceivedRecords().size(), 3u);
    EXPECT_THAT(getSessions(), IsEmpty());
    EXPECT_THAT(getRevenues(), IsEmpty());
    EXPECT_THAT(SharedDataInterface::getStringListForKey("TempSyncList"), IsEmpty());
}

TEST_F(Usage, RecordsEachPurchaseOnce) {
    auto& billing = InAppPurchaseInterface::sharedInstance();
    for (const char* id : {"fox.full", "kit.full", "hen.full"})
        billing.onProductSuccessfullyRequested(id, 2.99f);
    billing.onPurchaseSuccess("fox.full", "receipt of ann@example.org", "");
    billing.onProductsRestored(true, "owl.full;"); // no new revenue, because the title was bought before
    billing.onPurchaseSuccess("fox.full", "", ""); // a second report of the same purchase
    billing.onPurchaseSuccess("kit.full", "", "");
    advanceDays(31);
    billing.onPurchaseSuccess("hen.full", "", "");
    EXPECT_THAT(getRevenues(),
                ElementsAre("2.990000 true true", "2.990000 false false", "2.990000 false true"));
    for (const auto& text : SharedDataInterface::getStringListForKey("Revenue"))
        EXPECT_THAT(text, testing::Not(HasSubstr("example")));
}

TEST_F(Usage, RecordsUnreportedPurchases) {
    // The purchase was not reported before the app was closed, and no list or price has been requested since
    // the restart.
    write("purchases.json", R"({"untold":{"fox.full":true},"fox.full":"receipt"})");
    reopen();
    runFrames();
    EXPECT_THAT(getRevenues(), ElementsAre("1.990000 true true"));
}

} // namespace
