#pragma once

#include "utility/Ptr.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Posted after the first graphics context was created, and after the context was lost and all textures were
/// loaded again. Textures with generated content must then be drawn again.
inline constexpr std::string_view graphicsRestored = "event_come_to_foreground";

/// Posted when `Director::setWindowSize` has changed the size of the window.
inline constexpr std::string_view windowSizeChanged = "window size changed";

/// Notifies registered observers of events. A notification is identified by its name. An observer has at most
/// one callback for each name. Deleted observers are removed automatically.
class NotificationCentre {
public:
    static NotificationCentre& shared();

    void observe(kiv::util::IPtr& observer, std::string_view name, std::function<void()> callback);
    void stopObserving(const kiv::util::IPtr& observer, std::string_view name);
    /// Calls the observers in the order in which they registered. The callbacks may add and remove observers.
    void post(std::string_view name);

private:
    struct Observation {
        kiv::util::WeakPtr<kiv::util::IPtr> observer;
        std::string name;
        std::function<void()> callback;
    };
    std::vector<Observation> observations;
};

} // namespace engine
