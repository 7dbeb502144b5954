#include "engine/system/Services.h"

namespace engine {

namespace {
std::unique_ptr<Services>& installed() {
    static std::unique_ptr<Services> services = std::make_unique<RecordingServices>();
    return services;
}
} // namespace

Services::~Services() = default;

Services& Services::shared() { return *installed(); }

void Services::install(std::unique_ptr<Services> services) {
    installed() = services ? std::move(services) : std::make_unique<RecordingServices>();
}

} // namespace engine
