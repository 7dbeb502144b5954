#include "engine/system/Notifications.h"

#include <algorithm>

namespace engine {

NotificationCentre& NotificationCentre::shared() {
    static NotificationCentre centre;
    return centre;
}

void NotificationCentre::observe(kiv::util::IPtr& observer, std::string_view name,
                                 std::function<void()> callback) {
    stopObserving(observer, name);
    observations.push_back({&observer, std::string(name), std::move(callback)});
}

void NotificationCentre::stopObserving(const kiv::util::IPtr& observer, std::string_view name) {
    std::erase_if(observations,
                  [&](auto& o) { return !o.observer || (o.observer == &observer && o.name == name); });
}

void NotificationCentre::post(std::string_view name) {
    auto waiting = observations;
    for (auto& observation : waiting) {
        if (observation.name != name) continue;
        auto observer = observation.observer.lock();
        bool stays = observer && std::ranges::any_of(observations, [&](auto& o) {
                         return o.observer == observer.get() && o.name == name;
                     });
        if (stays) observation.callback();
    }
}

} // namespace engine
