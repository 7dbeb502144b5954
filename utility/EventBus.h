#pragma once

#include <algorithm>
#include <vector>

namespace kiv::util {

/// Tells everybody who listens, from the last that came to the first. Listeners may come and go at any
/// moment, also from within an event: who leaves is no longer called, who comes hears the next event. The bus
/// keeps nobody alive. One thread only.
template <class Listener>
class EventBus {
public:
    /// Somebody who is added twice hears everything twice.
    void add(Listener* listener) { listeners.push_back(listener); }

    void remove(Listener* listener) {
        auto place = std::find(listeners.begin(), listeners.end(), listener);
        if (place == listeners.end()) return;
        // While events are under way a gap stays, so that no place in the list moves.
        if (underWay)
            *place = nullptr;
        else
            listeners.erase(place);
    }

    /// Calls a member of every listener. The arguments are handed on as they are.
    template <class... Parameters, class... Arguments>
    void emit(void (Listener::*handler)(Parameters...), const Arguments&... arguments) {
        if (paused) return;
        Event event(*this);
        for (std::size_t i = listeners.size(); i-- > 0;)
            if (Listener* listener = listeners[i]) (listener->*handler)(arguments...);
    }

    /// Events of a paused bus are dropped, not kept for later.
    void pause() { paused = true; }
    void resume() { paused = false; }

private:
    struct Event {
        EventBus& bus;
        explicit Event(EventBus& bus) : bus(bus) { ++bus.underWay; }
        ~Event() {
            if (--bus.underWay == 0) std::erase(bus.listeners, nullptr);
        }
    };

    std::vector<Listener*> listeners;
    int underWay = 0;
    bool paused = false;
};

} // namespace kiv::util
