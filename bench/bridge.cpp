#include "bench/Device.h"
#include "platform/android/jni/PreferencesJni.h"
#include "platform/android/jni/StoreJni.h"
#include "platform/android/jni/UtilJni.h"
#include "services/download/PMDownloadController.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <thread>

namespace {

void readStringPreference(benchmark::State& state) {
    openDevice("bridge");
    pagemoor::setStringForKeyJNI("active-item", "The hedgehog's winter");
    for (auto _ : state) benchmark::DoNotOptimize(pagemoor::getStringForKeyJNI("active-item", ""));
}
BENCHMARK(readStringPreference);

/// Measures a call to Java that is made for every item of a page.
void queryScreenSize(benchmark::State& state) {
    openDevice("bridge");
    for (auto _ : state) benchmark::DoNotOptimize(pagemoor::isLessThan7InchesJni());
}
BENCHMARK(queryScreenSize);

/// Measures the longest time that a frame waits for the Java side while a title of 100 MB is downloaded and
/// unpacked.
void deliverResponsesDuringDownload(benchmark::State& state) {
    const auto data = openDevice("bridge");
    const auto assets = data / "catalogue/bucket/full/main.obb/assets";
    create_directories(assets);
    for (int i = 0; i < 50; ++i)
        std::ofstream(assets / std::to_string(i)) << std::string(2 << 20, char('a' + i % 26));
    struct : pagemoor::PMDownloadListener {
        void onDownloadFinished(const pagemoor::DTOProgress&) override { finished = true; }
        bool finished = false;
    } title;
    // The first call is slow, because it loads Java classes.
    desktop::VirtualMachine::shared().deliverResponsesToApp();
    double longest = 0;
    for (auto _ : state) {
        title.finished = false;
        pagemoor::downloadContentJni("full/main.obb", "title/main.obb", true, "", false, 1, 1, -1, "");
        while (!title.finished) {
            auto start = std::chrono::steady_clock::now();
            desktop::VirtualMachine::shared().deliverResponsesToApp();
            std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
            longest = std::max(longest, time.count());
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    }
    state.counters["longest ms"] = longest;
}
BENCHMARK(deliverResponsesDuringDownload)->Iterations(3)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
