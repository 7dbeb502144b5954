#pragma once

#include "platform/android/PMAudioManager.h"

#include <optional>

namespace pagemoor {

/// A sound effect of a game. The constructor loads the file, so that the sound later starts without a delay.
/// An empty file name makes no sound.
class GameSound {
public:
    /// Without `volume`, the sound has the general volume of sound effects.
    explicit GameSound(std::string file, std::optional<float> volume = {})
        : file(std::move(file)), volume(volume) {
        PMAudioManager::sharedInstance().effects.load(this->file);
    }

    void play() const {
        auto& effects = PMAudioManager::sharedInstance().effects;
        if (volume)
            effects.play(file, *volume, false);
        else
            effects.play(file, false);
    }

private:
    std::string file;
    std::optional<float> volume;
};

} // namespace pagemoor
