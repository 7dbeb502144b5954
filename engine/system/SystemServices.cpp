#include "engine/system/SystemServices.h"

namespace engine {

namespace {
std::unique_ptr<SystemServices>& getInstalledServices() {
    static std::unique_ptr<SystemServices> services = std::make_unique<RecordingServices>();
    return services;
}
} // namespace

SystemServices::~SystemServices() = default;

SystemServices& SystemServices::shared() { return *getInstalledServices(); }

void SystemServices::setSharedInstance(std::unique_ptr<SystemServices> services) {
    getInstalledServices() = services ? std::move(services) : std::make_unique<RecordingServices>();
}

} // namespace engine
