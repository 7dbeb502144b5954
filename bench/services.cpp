#include "bench/Device.h"
#include "engine/scene/Director.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/preferences/SharedDataInterface.h"
#include "services/usage/PMAnalytics.h"

#include <benchmark/benchmark.h>

using namespace pagemoor;

namespace {

std::string createTitleListReply(std::int64_t titles) {
    std::string list;
    for (std::int64_t i = 0; i < titles; ++i) {
        const std::string n = std::to_string(i);
        list += (i ? R"(,{"productId":"p-)" : R"({"productId":"p-)") + n +
                R"(","inAppId":"com.example.title.)" + n + R"(","liteProductId":"","productIndex":")" + n +
                R"(","price":"1.99","bundleName":"title)" + n +
                R"(","storeUrl":"","standaloneId":"","minVersion":"1.0","resourcesVersion":"1",)"
                R"("available":true,"visible":true,"isInAppPurchase":true})";
    }
    return R"({"success":true,"message":"","content":{"list":[)" + list + "]}}";
}

/// Measures the parsing and saving of a title list from the server. The target is 5 ms for 500 titles.
void parseTitleList(benchmark::State& state) {
    openDevice("services");
    const std::string replies[] = {createTitleListReply(state.range()),
                                   createTitleListReply(state.range() + 1)};
    bool other = false;
    for (auto _ : state) DBResponseManager::parseSingleProductListResponse(replies[other = !other], true);
}
BENCHMARK(parseTitleList)->Arg(5)->Arg(500)->Arg(10'000)->Unit(benchmark::kMillisecond);

/// Measures a search in the list of titles, which happens at every change of a title. The search should take
/// the same time for 500 titles as for 5.
void findTitle(benchmark::State& state) {
    openDevice("services");
    DBResponseManager::parseSingleProductListResponse(createTitleListReply(state.range()), true);
    const std::string last = "com.example.title." + std::to_string(state.range() - 1);
    for (auto _ : state)
        benchmark::DoNotOptimize(DBResponseManager::getSingleProductFromCacheByInAppId(last));
}
BENCHMARK(findTitle)->Arg(5)->Arg(500);

/// Measures how long a frame takes if the server has rejected all usage records. If the server does not exist
/// any more, such a frame follows each page change. The target is 16 ms for 400 records, which is more than
/// one year of daily use.
void rejectUsageRecords(benchmark::State& state) {
    openDevice("services");
    std::vector<std::string> marks;
    for (int i = 0; i < state.range(); ++i) marks.push_back(R"({"GUID":")" + std::to_string(i) + "\"}");
    for (auto _ : state) {
        state.PauseTiming();
        SharedDataInterface::setStringListForKey("TempSyncList", marks);
        state.ResumeTiming();
        for (int i = 0; i < state.range(); ++i)
            PMAnalytics::sharedInstance().onErrorContactingServer(std::to_string(i));
        engine::Director::shared().step(0);
    }
}
BENCHMARK(rejectUsageRecords)->Arg(400)->Arg(1000)->Unit(benchmark::kMillisecond);

} // namespace
