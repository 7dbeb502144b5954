#include "desktop/Mixer.h"

#include "desktop/Reel.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

namespace desktop {
namespace {

constexpr std::size_t mostVoices = 128;
constexpr int threads = 3;

int toVolume(float gain) { return int(std::clamp(gain, 0.0f, 1.0f) * MIX_MAX_VOLUME + 0.5f); }

/// Whatever the device speaks, here it is stereo in samples of 16 bits.
bool openDevice() {
    return Mix_OpenAudioDevice(Reel::samplesPerSecond, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
}

/// SDL's own silent driver keeps the time of a device that is not there.
bool openSilence() {
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    return openDevice();
}

/// Else the first files would do this, which two threads must not do at once.
void prepareDecoders() {
    Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
    SDL_AudioCVT any;
    SDL_BuildAudioCVT(&any, AUDIO_S16SYS, 1, 22050, AUDIO_S16SYS, 2, Reel::samplesPerSecond);
}

/// Some tools leave out the size of a sample, without which SDL plays nothing.
void mendWave(std::string& file) {
    std::size_t format = file.starts_with("RIFF") ? file.find("fmt ") : file.npos;
    if (format == file.npos || format + 24 > file.size()) return;
    char *channels = &file[format + 10], *size = &file[format + 20], *bits = &file[format + 22];
    if (!size[0] && !size[1]) size[0] = char(*channels * ((*bits + 7) / 8));
}

} // namespace

Mixer::Mixer() : open(openDevice() || openSilence()) {
    if (!open) kiv::util::log::Log::WriteError(std::string("There is no sound: ") + Mix_GetError());
    prepareDecoders();
    for (int i = 0; i < threads; ++i) workers.emplace_back([this](std::stop_token ending) { work(ending); });
}

Mixer::~Mixer() {
    for (auto& worker : workers) worker.request_stop();
    workers.clear();
    if (!open) return;
    clear();
    Mix_CloseAudio();
}

Mixer::Decoded Mixer::decode(const std::string& file) {
    std::string bytes = kiv::util::readFile(file).value_or("");
    mendWave(bytes);
    Mix_Chunk* sound = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
    if (!sound) return {nullptr, Mix_GetError()};
    return {{sound, Mix_FreeChunk}, ""};
}

Mixer::Sound Mixer::find(const std::string& file) const {
    if (!open) return nullptr;
    auto known = sounds.find(file);
    Decoded decoded = known == sounds.end() ? decode(file) : known->second.get();
    if (!decoded.sound) kiv::util::log::Log::WriteError(file + " cannot be played: " + decoded.fault);
    return decoded.sound;
}

void Mixer::load(const std::string& file) {
    if (!open || sounds.contains(file)) return;
    Later sound = std::async(std::launch::deferred, [file] { return decode(file); });
    sounds[file] = sound;
    {
        std::lock_guard lock(mutex);
        loading.push_back(std::move(sound));
    }
    news.notify_one();
}

void Mixer::work(std::stop_token ending) {
    std::unique_lock lock(mutex);
    while (news.wait(lock, ending, [this] { return !loading.empty(); }) && !ending.stop_requested()) {
        Later sound = std::move(loading.front());
        loading.pop_front();
        lock.unlock();
        sound.wait();
        sound = {}; // may have been the last to hold it
        lock.lock();
    }
}

void Mixer::unload(const std::string& file) { sounds.erase(file); }

int Mixer::play(const std::string& file, bool loop, float gain, bool streamed) {
    int loops = loop ? -1 : 0;
    if (streamed) {
        stop(streamId);
        stream = open ? Mix_LoadMUS(file.c_str()) : nullptr;
        if (!stream) return 0;
        Mix_VolumeMusic(toVolume(gain));
        if (Mix_PlayMusic(stream, loops) == 0) return streamId = ++lastId;
        Mix_FreeMusic(std::exchange(stream, nullptr));
        return 0;
    }
    Sound sound = find(file);
    if (!sound) return 0;
    std::size_t channel = 0;
    while (channel < voices.size() && Mix_Playing(int(channel))) ++channel;
    if (channel == mostVoices) return 0;
    if (channel == voices.size()) {
        voices.emplace_back();
        Mix_AllocateChannels(int(voices.size()));
    }
    Mix_Volume(int(channel), toVolume(gain));
    if (Mix_PlayChannel(int(channel), sound.get(), loops) < 0) return 0;
    voices[channel] = {++lastId, std::move(sound)};
    return lastId;
}

int Mixer::findChannel(int id) const {
    auto voice = std::find_if(voices.begin(), voices.end(), [&](auto& v) { return v.id == id; });
    int channel = int(voice - voices.begin());
    return id != 0 && voice != voices.end() && Mix_Playing(channel) ? channel : -1;
}

void Mixer::stop(int id) {
    if (isStream(id)) {
        Mix_HaltMusic();
        Mix_FreeMusic(std::exchange(stream, nullptr));
        streamId = 0;
    } else if (int channel = findChannel(id); channel >= 0) {
        Mix_HaltChannel(channel);
        voices[std::size_t(channel)] = {};
    }
}

void Mixer::pause(int id) {
    if (isStream(id)) return Mix_PauseMusic();
    if (int channel = findChannel(id); channel >= 0) Mix_Pause(channel);
}

void Mixer::resume(int id) {
    if (isStream(id)) return Mix_ResumeMusic();
    if (int channel = findChannel(id); channel >= 0) Mix_Resume(channel);
}

void Mixer::rewind(int id) {
    if (isStream(id)) Mix_RewindMusic();
}

void Mixer::setGain(int id, float gain) {
    if (isStream(id))
        Mix_VolumeMusic(toVolume(gain));
    else if (int channel = findChannel(id); channel >= 0)
        Mix_Volume(channel, toVolume(gain));
}

bool Mixer::isPlaying(int id) const { return isStream(id) ? Mix_PlayingMusic() : findChannel(id) >= 0; }

float Mixer::getSeconds(const std::string& file) const {
    Mix_Music* music = open ? Mix_LoadMUS(file.c_str()) : nullptr;
    if (!music) return -1;
    double seconds = Mix_MusicDuration(music);
    Mix_FreeMusic(music);
    return float(seconds);
}

void Mixer::setSource(std::function<void(std::span<std::int16_t>)> next) {
    if (!open) return;
    Mix_SetPostMix(nullptr, nullptr);
    source = std::move(next);
    if (!source) return;
    auto add = [](void* mixer, Uint8* bytes, int size) {
        static_cast<Mixer*>(mixer)->source(
            {reinterpret_cast<std::int16_t*>(bytes), std::size_t(size) / sizeof(std::int16_t)});
    };
    Mix_SetPostMix(add, this);
}

void Mixer::clear() {
    stop(streamId);
    if (open) Mix_HaltChannel(-1);
    voices.clear();
    if (open) Mix_AllocateChannels(0);
    sounds.clear();
    std::lock_guard lock(mutex);
    loading.clear();
}

} // namespace desktop
