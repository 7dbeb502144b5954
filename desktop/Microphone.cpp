#include "desktop/Microphone.h"

#include <SDL.h>

#include <cstdlib>
#include <string_view>

namespace desktop {

namespace {

/// Returns whether SDL uses its silent driver "dummy" because the computer has no sound device. The result is
/// false if the user has chosen this driver with SDL_AUDIODRIVER.
bool isSoundDeviceMissing() {
    const char* driver = SDL_GetCurrentAudioDriver();
    return driver && std::string_view(driver) == "dummy" && !std::getenv("SDL_AUDIODRIVER");
}

/// Returns whether PulseAudio would record the sound of the loudspeakers, because no microphone is connected.
/// In this case, SDL has no information about the default device for recordings.
bool wouldRecordLoudspeakers() {
    SDL_AudioSpec format;
    return std::string_view(SDL_GetCurrentAudioDriver()) == "pulseaudio" &&
           SDL_GetDefaultAudioInfo(nullptr, &format, true) != 0;
}

} // namespace

bool Microphone::open(int samplesPerSecond) {
    close();
    if (isSoundDeviceMissing() || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    SDL_AudioSpec wish{}, got{};
    wish.freq = samplesPerSecond;
    wish.format = AUDIO_S16LSB;
    wish.channels = 1;
    wish.samples = 1024;
    if (!wouldRecordLoudspeakers()) device = SDL_OpenAudioDevice(nullptr, true, &wish, &got, 0);
    if (device)
        SDL_PauseAudioDevice(device, false);
    else
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return device != 0;
}

std::vector<std::uint8_t> Microphone::readSamples() {
    if (!device) return {};
    std::vector<std::uint8_t> sound(SDL_GetQueuedAudioSize(device));
    sound.resize(SDL_DequeueAudio(device, sound.data(), std::uint32_t(sound.size())));
    return sound;
}

void Microphone::close() {
    if (!device) return;
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    device = 0;
}

} // namespace desktop
