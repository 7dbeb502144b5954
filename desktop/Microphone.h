#pragma once

#include <cstdint>
#include <vector>

namespace desktop {

/// The machine's own microphone: one channel of 16-bit samples.
class Microphone {
public:
    Microphone() = default;
    ~Microphone() { close(); }
    Microphone(const Microphone&) = delete;
    Microphone& operator=(const Microphone&) = delete;

    /// False when there is none.
    bool open(int samplesPerSecond);
    /// What came since the last time.
    std::vector<std::uint8_t> hear();
    void close();

private:
    std::uint32_t device = 0; ///< 0 while it is closed
};

} // namespace desktop
