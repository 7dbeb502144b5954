#pragma once

#include <algorithm>
#include <vector>

namespace kiv::util {

/// Notifies registered listeners of events. The listener that was added last is notified first. Listeners can
/// be added and removed at any time, even during an event. A removed listener is not called any more, and a
/// new listener receives only later events. The bus does not own its listeners. It must be used on one thread
/// only.
template <class Listener>
class EventBus {
public:
    /// Adds a listener. A listener that was added twice receives each event twice.
    void add(Listener* listener) { listeners.push_back(listener); }

    void remove(Listener* listener) {
        auto place = std::find(listeners.begin(), listeners.end(), listener);
        if (place == listeners.end()) return;
        // During an event, the listener is only replaced by a null pointer. Erasing it would change the
        // indexes of the other listeners.
        if (runningEventCount)
            *place = nullptr;
        else
            listeners.erase(place);
    }

    /// Calls a member function of every listener with the given arguments.
    template <class... Parameters, class... Arguments>
    void emit(void (Listener::*handler)(Parameters...), const Arguments&... arguments) {
        if (paused) return;
        RunningEvent event(*this);
        for (std::size_t i = listeners.size(); i-- > 0;)
            if (Listener* listener = listeners[i]) (listener->*handler)(arguments...);
    }

    /// Pauses the bus. Events that are emitted while the bus is paused are lost.
    void pause() { paused = true; }
    void resume() { paused = false; }

private:
    struct RunningEvent {
        EventBus& bus;
        explicit RunningEvent(EventBus& bus) : bus(bus) { ++bus.runningEventCount; }
        ~RunningEvent() {
            if (--bus.runningEventCount == 0) std::erase(bus.listeners, nullptr);
        }
    };

    std::vector<Listener*> listeners;
    int runningEventCount = 0;
    bool paused = false;
};

} // namespace kiv::util
