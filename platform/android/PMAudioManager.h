#pragma once

#include "platform/android/PMAudioChannel.h"

namespace pagemoor {

/// The channels for all sounds of a book.
class PMAudioManager {
public:
    static PMAudioManager& sharedInstance();
    /// Releases all sounds and deletes the manager. The next call of `sharedInstance` creates a new one.
    static void cleanup();

    PMAudioChannel music{PMAudioChannel::Music};
    PMAudioChannel narration{PMAudioChannel::Narration};
    /// The channel for the words that are spoken when the reader touches them.
    PMAudioChannel spokenWords{PMAudioChannel::Words};
    PMAudioChannel effects{PMAudioChannel::Effects};

    /// The next two functions are called when the app enters and leaves the background.
    void pause();
    void resume();
    void releaseAll();

    /// Requests whether the device is muted. The result is reported with
    /// `PMEventController::EmitDeviceIsMuteResponse`. If the Java side does not respond, there is no event.
    void isSystemMute() const;
    void setSystemVolume(float volume) const;
    /// Returns -1 if the volume is unknown.
    float getSystemVolume() const;

    /// This function has no effect on this platform.
    void requestInitAsynch() {}

private:
    PMAudioManager() = default;
};

} // namespace pagemoor
