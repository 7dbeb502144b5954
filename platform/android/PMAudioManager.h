#pragma once

#include "platform/android/PMAudioChannel.h"

namespace pagemoor {

/// All sound of a book.
class PMAudioManager {
public:
    static PMAudioManager& sharedInstance();
    /// Releases all sounds and forgets the channels; the next use begins afresh.
    static void cleanup();

    PMAudioChannel music{PMAudioChannel::Music};
    PMAudioChannel narration{PMAudioChannel::Narration};
    /// The sound of a narrated word that is touched.
    PMAudioChannel words{PMAudioChannel::Words};
    PMAudioChannel effects{PMAudioChannel::Effects};

    /// For the time in which the app is in the background.
    void pause();
    void resume();
    void releaseAll();

    /// The answer comes as the event "device is mute", or not at all.
    void isSystemMute() const;
    void setSystemVolume(float volume) const;
    /// -1 when it is unknown.
    float getSystemVolume() const;

    /// Nothing to do on this platform.
    void requestInitAsynch() {}

private:
    PMAudioManager() = default;
};

} // namespace pagemoor
