#pragma once

#include "utility/Ptr.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Told when the GL context was lost and all that the engine draws with is there again. Who drew something by
/// hand into a texture does so anew.
inline constexpr std::string_view comeToForeground = "event_come_to_foreground";

/// Told when the view has another size.
inline constexpr std::string_view frameSizeChanged = "frame size changed";

/// Events by name, for whoever asked for them. One observation for each observer and name; it ends with the
/// observer.
class NotificationCentre {
public:
    static NotificationCentre& shared();

    void observe(kiv::util::IPtr& observer, std::string_view name, std::function<void()> callback);
    void stopObserving(const kiv::util::IPtr& observer, std::string_view name);
    /// In the order in which they came. Observers may come and go meanwhile.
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
