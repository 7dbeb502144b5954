#pragma once

#include "platform/android/PMAudioManager.h"

#include <optional>

namespace pagemoor {

/// A sound of a game, loaded when the game is built. An empty name is silent.
class GameSound {
public:
    /// Without a volume it is as loud as all effects.
    explicit GameSound(std::string file, std::optional<float> volume = {})
        : file(std::move(file)), volume(volume) {
        PMAudioManager::sharedInstance().effects.load(this->file);
    }

    void play() const {
        auto& effects = PMAudioManager::sharedInstance().effects;
        volume ? effects.play(file, *volume, false) : effects.play(file, false);
    }

private:
    std::string file;
    std::optional<float> volume;
};

} // namespace pagemoor
