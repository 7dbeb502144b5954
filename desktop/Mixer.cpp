/*
 * Mixes many sounds into one stereo stream on the audio thread of SDL, while other threads start
 * and change them. `play` adds a voice to a list, and the SDL callback calls `mix`, where the
 * voices that have not ended add their samples. A voice reads either from memory, which worker
 * threads fill after `load`, or from its own stream. One mutex protects the list, the decoded
 * sounds and the queue of the workers, so files are decoded and streams are opened while it is
 * unlocked. Ended voices stay in the list until a later `play` or `clear` removes them.
 */
#include "desktop/Mixer.h"

#include "desktop/MediaStream.h"
#include "utility/Log.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace desktop {
namespace {

constexpr std::size_t maxVoices = 128;
constexpr int threadCount = 3;
/// The maximum duration, in seconds, of sounds that are kept in memory.
constexpr double maxKeptSeconds = 10;

/// Opens a sound device for stereo. SDL converts the sound if the device needs another format.
std::uint32_t openDevice(Mixer& mixer) {
    SDL_AudioSpec wish{};
    wish.freq = Decoder::samplesPerSecond;
    wish.format = AUDIO_F32SYS;
    wish.channels = 2;
    wish.samples = 1024;
    wish.userdata = &mixer;
    // SDL passes the size in bytes, but `mix` needs the number of floats: 1024 stereo samples are
    // 8192 bytes, which makes 2048 floats.
    wish.callback = [](void* mixer, Uint8* bytes, int size) {
        static_cast<Mixer*>(mixer)->mix({reinterpret_cast<float*>(bytes), std::size_t(size) / sizeof(float)});
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return 0;
    const std::uint32_t device = SDL_OpenAudioDevice(nullptr, false, &wish, nullptr, 0);
    // SDL chooses the driver when the audio system starts. Shutting it down here lets
    // `openSilentDevice` start it with another driver.
    if (!device) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return device;
}

/// Opens the silent driver of SDL, which requests samples at the same rate as a real sound device.
std::uint32_t openSilentDevice(Mixer& mixer) {
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    return openDevice(mixer);
}

} // namespace

Mixer& Mixer::shared() {
    static Mixer mixer;
    return mixer;
}

Mixer::Mixer(Device deviceKind) {
    if (deviceKind == Speakers) {
        device = openDevice(*this);
        if (!device) device = openSilentDevice(*this);
        if (!device)
            kiv::util::log::Log::WriteError(std::string("Sounds cannot be played on this device: ") +
                                            SDL_GetError());
        SDL_PauseAudioDevice(device, false);
    }
    for (int i = 0; i < threadCount; ++i)
        workers.emplace_back([this](std::stop_token ending) { decodeFiles(ending); });
}

Mixer::~Mixer() {
    if (!device) return;
    // The device is closed first, because its callback uses the members. Then `workers` is
    // destroyed before the other members, which asks the threads to stop and waits for them.
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

Mixer::Samples Mixer::decode(const std::string& file) {
    try {
        Decoder decoder(file, Decoder::Sound);
        if (decoder.getDuration() > maxKeptSeconds) return nullptr;
        auto samples = std::make_shared<std::vector<std::int16_t>>();
        while (auto piece = decoder.read())
            samples->insert(samples->end(), piece->samples.begin(), piece->samples.end());
        return samples;
    } catch (const std::exception&) {
        return nullptr; // `play` reports the error
    }
}

void Mixer::load(const std::string& file) {
    {
        std::lock_guard lock(mutex);
        // The null value marks the file as requested, so a second `load` does not queue it again.
        // Until the samples arrive, `play` uses a stream.
        if (!decodedSounds.try_emplace(file).second) return;
        filesToDecode.push_back(file);
    }
    fileAdded.notify_one();
}

void Mixer::decodeFiles(std::stop_token ending) {
    std::unique_lock lock(mutex);
    // When the threads must stop, `wait` still returns true if files are queued. The second
    // condition ends the loop without decoding them.
    while (fileAdded.wait(lock, ending, [this] { return !filesToDecode.empty(); }) &&
           !ending.stop_requested()) {
        const std::string file = std::move(filesToDecode.front());
        filesToDecode.pop_front();
        if (!decodedSounds.contains(file)) continue;
        lock.unlock();
        Samples samples = decode(file);
        lock.lock();
        // The sound is searched again, because `unload` or `clear` may have removed it while the
        // mutex was unlocked. The samples are then dropped.
        if (auto sound = decodedSounds.find(file); sound != decodedSounds.end())
            sound->second = std::move(samples);
    }
}

void Mixer::unload(const std::string& file) {
    std::lock_guard lock(mutex);
    // Voices that play this sound share its samples, so they can continue.
    decodedSounds.erase(file);
}

int Mixer::play(const std::string& file, bool loop, float gain) {
    Voice voice;
    voice.loop = loop;
    voice.gain = GradualGain(gain);
    {
        std::lock_guard lock(mutex);
        if (auto sound = decodedSounds.find(file); sound != decodedSounds.end())
            voice.samples = sound->second;
    }
    if (!voice.samples) {
        voice.stream = std::make_shared<MediaStream>(file, MediaStream::Sound, loop);
        if (voice.stream->getDuration(MediaStream::Wait) == 0) {
            kiv::util::log::Log::WriteError("The sound \"" + std::filesystem::path(file).filename().string() +
                                            "\" cannot be played: " + voice.stream->getError());
            return 0;
        }
    }
    // Moves the ended sounds to `over`, which is deleted after the mutex is unlocked. Deleting sounds takes
    // time, and other threads should not wait for it.
    std::vector<Voice> over;
    std::lock_guard lock(mutex);
    auto ended = std::ranges::stable_partition(voices, [](const Voice& v) { return !v.hasEnded; });
    std::ranges::move(ended, std::back_inserter(over));
    voices.erase(ended.begin(), ended.end());
    if (voices.size() == maxVoices) return 0;
    voice.id = ++lastId;
    voices.push_back(std::move(voice));
    return lastId;
}

template <class Change>
void Mixer::changeVoice(int id, Change change) {
    std::lock_guard lock(mutex);
    auto voice = std::ranges::find(voices, id, &Voice::id);
    if (voice != voices.end()) change(*voice);
}

void Mixer::stop(int id) {
    // Only sets a flag. `mixInto` fades the voice out and then marks it as ended.
    changeVoice(id, [](Voice& voice) { voice.stopped = true; });
}

void Mixer::pause(int id) {
    changeVoice(id, [](Voice& voice) { voice.paused = true; });
}

void Mixer::resume(int id) {
    changeVoice(id, [](Voice& voice) { voice.paused = false; });
}

void Mixer::rewind(int id) {
    changeVoice(id, [](Voice& voice) { voice.nextSample = 0; });
}

void Mixer::setGain(int id, float gain) {
    changeVoice(id, [&](Voice& voice) {
        if (voice.nextSample == 0)
            voice.gain = GradualGain(gain); // nothing was audible yet
        else
            voice.gain.set(gain);
    });
}

bool Mixer::isPlaying(int id) const {
    std::lock_guard lock(mutex);
    return std::ranges::any_of(voices,
                               [&](const Voice& v) { return v.id == id && !v.stopped && !v.hasEnded; });
}

float Mixer::getDuration(const std::string& file) const {
    try {
        return float(Decoder(file, Decoder::Sound).getDuration());
    } catch (const std::exception&) {
        return -1;
    }
}

void Mixer::setAdditionalSource(Source source) {
    // `mix` calls the source while it holds this mutex, so the old source is not running when the
    // new one is set. A source must not call functions of this mixer that lock the mutex, because
    // a thread cannot lock it twice.
    std::lock_guard lock(mutex);
    additionalSource = std::move(source);
}

void Mixer::clear() {
    // The sounds are moved to `stopped`, which is deleted after the mutex is unlocked. Deleting a sound takes
    // time, because it waits for the thread of the sound.
    std::vector<Voice> stopped;
    std::lock_guard lock(mutex);
    stopped.swap(voices);
    decodedSounds.clear();
    filesToDecode.clear();
}

void Mixer::mix(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.0f);
    std::lock_guard lock(mutex);
    for (Voice& voice : voices)
        if (!voice.hasEnded) voice.mixInto(stereo);
    mixAdditionalSource(stereo);
    // The sum of several sounds can exceed the range: 0.75 + 0.5 = 1.25 becomes 1.
    for (float& sample : stereo) sample = std::clamp(sample, -1.0f, 1.0f);
}

void Mixer::mixAdditionalSource(std::span<float> stereo) {
    if (!additionalSource && lastAdditionalSamples[0] == 0 && lastAdditionalSamples[1] == 0) return;
    std::vector<float> samples(stereo.size());
    if (additionalSource) additionalSource(samples);
    // If all samples are 0, the video may have been closed. Its last samples then fade to 0, because a sudden
    // change would cause a click.
    if (std::ranges::all_of(samples, [](float sample) { return sample == 0; }))
        for (std::size_t i = 0; i < samples.size(); ++i)
            samples[i] =
                lastAdditionalSamples[i % 2] * std::max(0.0f, 1 - float(i / 2) * GradualGain::pauseStep);
    // Keeps the last left and right values. If a fade does not reach 0 in this buffer, the next
    // call continues from them. The buffer must hold at least one stereo sample.
    std::ranges::copy(std::span(samples).last(2), lastAdditionalSamples);
    std::ranges::transform(samples, stereo, stereo.begin(), std::plus());
}

void Mixer::Voice::mixInto(std::span<float> stereo) {
    gain.mix(stereo, paused || stopped, [this](std::span<float> samples) { readInto(samples); });
    // A stopped voice ends only after its fade is complete. A paused voice stays in the list and
    // can be resumed.
    if (stopped && gain.isPaused()) hasEnded = true;
}

void Mixer::Voice::readInto(std::span<float> stereo) {
    if (stream) {
        hasEnded = !stream->mixSound(nextSample, stereo);
        return;
    }
    while (!stereo.empty() && !hasEnded) {
        // `nextSample` counts stereo pairs, so it is doubled to get an index. For example, if a
        // looping sound of 300 pairs starts at 0 and the buffer has 2048 values, three passes add
        // 600 values each. The fourth adds the remaining 248, and `nextSample` becomes 124.
        const auto rest = std::span(*samples).subspan(std::size_t(nextSample) * 2);
        const auto now = rest.first(std::min(rest.size(), stereo.size()));
        mixSamples(now, stereo);
        stereo = stereo.subspan(now.size());
        nextSample += std::int64_t(now.size() / 2);
        if (now.size() < rest.size()) continue;
        nextSample = 0;
        // An empty sound must end even with `loop`. It adds nothing to the buffer, so this loop
        // would run forever.
        hasEnded = !loop || samples->empty();
    }
}

} // namespace desktop
