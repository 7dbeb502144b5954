#include "desktop/VirtualMachine.h"
#include "platform/android/jni/PreferencesJni.h"
#include "platform/android/jni/UtilJni.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

void openDevice() {
    auto data = std::filesystem::temp_directory_path() / "pagemoor-bench-bridge";
    std::filesystem::remove_all(data);
    // With a window nobody lists the calls.
    desktop::VirtualMachine::shared().open(data.string(), true);
}

void textBothWays(benchmark::State& state) {
    openDevice();
    pagemoor::setStringForKeyJNI("active-item", "The hedgehog's winter");
    for (auto _ : state) benchmark::DoNotOptimize(pagemoor::getStringForKeyJNI("active-item", ""));
}
BENCHMARK(textBothWays);

/// Asked for every item of a page.
void screenSize(benchmark::State& state) {
    openDevice();
    for (auto _ : state) benchmark::DoNotOptimize(pagemoor::isLessThan7InchesJni());
}
BENCHMARK(screenSize);

} // namespace
