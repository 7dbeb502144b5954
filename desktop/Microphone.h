#pragma once

#include <cstdint>
#include <vector>

namespace desktop {

/// The microphone of the computer. It records one channel of 16-bit samples.
class Microphone {
public:
    Microphone() = default;
    ~Microphone() { close(); }
    Microphone(const Microphone&) = delete;
    Microphone& operator=(const Microphone&) = delete;

    /// Returns false if no microphone can be opened.
    bool open(int samplesPerSecond);
    /// Returns the samples that were recorded since the last call. Each sample consists of two bytes, and the
    /// low byte comes first.
    std::vector<std::uint8_t> readSamples();
    void close();

private:
    std::uint32_t device = 0; ///< 0 while the microphone is closed
};

} // namespace desktop
