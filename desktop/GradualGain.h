#pragma once

#include "desktop/Decoder.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

namespace desktop {

/// The gain of a sound, from 0 to 1. It changes gradually, because a sudden change causes an audible click.
class GradualGain {
public:
    explicit GradualGain(float gain) : current(std::clamp(gain, 0.0f, 1.0f)), target(current) {}

    /// Changes the gain within 0.1 seconds. Books fade music and videos by setting a new gain every 0.1
    /// seconds. If each change took less time, the fade would be audible as a series of steps.
    void set(float gain) {
        constexpr float duration = 0.1f * Decoder::samplesPerSecond;
        target = std::clamp(gain, 0.0f, 1.0f);
        if (isPaused()) current = target;
        step = std::abs(target - current) / duration;
    }
    /// Returns true if the sound was paused or stopped, and is now silent.
    bool isPaused() const { return pauseFactor == 0; }
    /// Silences the sound immediately. The next call of `mix` fades it in.
    void pause() { pauseFactor = 0; }

    /// Adds a sound to `stereo`. `read` must write the next samples of the sound with the full volume. If
    /// `pauses` is true, the sound fades out, and `read` only has to write the samples until the sound is
    /// silent.
    template <class Read>
    void mix(std::span<float> stereo, bool pauses, Read read) {
        if (pauses) {
            const auto samplesUntilSilence = std::size_t(std::ceil(pauseFactor / pauseStep));
            stereo = stereo.first(std::min(stereo.size(), samplesUntilSilence * 2));
        }
        std::vector<float> samples(stereo.size());
        read(std::span(samples));
        for (std::size_t i = 0; i < samples.size(); ++i) {
            if (i % 2 == 0) {
                current += std::clamp(target - current, -step, step);
                pauseFactor += std::clamp((pauses ? 0 : 1) - pauseFactor, -pauseStep, pauseStep);
            }
            stereo[i] += samples[i] * current * pauseFactor;
        }
    }

    /// The change of the gain from one sample to the next while a sound is paused or resumed. Pausing and
    /// resuming take 10 milliseconds each.
    static constexpr float pauseStep = 100.0f / Decoder::samplesPerSecond;

private:
    float current, target;
    float step = 0;        ///< the change of `current` from one sample to the next
    float pauseFactor = 1; ///< falls to 0 if the sound is paused or stopped
};

} // namespace desktop
