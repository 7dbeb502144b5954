#include "platform/android/PMAudioChannel.h"

#include "DTO/util/BookFolder.h"
#include "engine/system/Files.h"
#include "platform/android/jni/AudioJni.h"
#include "utility/CharEncode.h"
#include "utility/Files.h"
#include "utility/Log.h"

#include <algorithm>
#include <utility>

namespace pagemoor {

using kiv::util::log::Log;

namespace {

/// The state for the current page. All channels share it, and `releaseAll` resets it.
struct {
    std::set<std::string> stopped;
    /// The sounds whose files were already checked. They are not checked again, so that each error is logged
    /// only once.
    std::set<std::string> checked;
} thisPage;

void checkSoundFile(const std::string& name, const std::string& path) {
    if (!thisPage.checked.insert(path).second) return;
    if (!engine::files::exists(path))
        Log::WriteError("The sound was not found: " + name +
                        kiv::util::getSimilarFileHint(engine::files::getFullPath(path)));
    else if (std::ranges::none_of(soundFileTypes, [lower = kiv::util::CharEncode::toLower(path)](
                                                      auto ending) { return lower.ends_with(ending); }))
        Log::WriteError("Some devices cannot play the sound " + name +
                        ". Save the sound as .mp3, .m4a, .ogg or .wav");
}

} // namespace

int PMAudioChannel::getNextSoundId() {
    static int next = 0;
    return next++;
}

int PMAudioChannel::load(const std::string& name) {
    if (name.empty()) return -1;
    std::string file = getSoundNameForJava(name);
    if (auto known = soundIds.find(file); known != soundIds.end()) return known->second;
    const std::string path = resolveBookPath(file);
    if (path.empty()) return -1;
    checkSoundFile(name, path);
    switch (kind) {
    case Music: preloadBackgroundMusicJNI(file); break;
    case Narration: preloadNarrationJNI(file); break;
    case Words:
    case Effects: preloadEffectJNI(file); break;
    }
    return soundIds[file] = getNextSoundId();
}

void PMAudioChannel::load(std::span<const std::string> names) {
    for (auto& name : names) load(name);
}

int PMAudioChannel::findSoundId(const std::string& name) const {
    auto known = soundIds.find(getSoundNameForJava(name));
    return known == soundIds.end() ? -1 : known->second;
}

bool PMAudioChannel::isLooping(const std::string& name) const {
    return findSoundId(name) != -1 && loopOwnersBySound.contains(resolveBookPath(getSoundNameForJava(name)));
}

void PMAudioChannel::play(const std::string& name, bool loop) {
    std::string file = getSoundNameForJava(name), path = resolveBookPath(file);
    if (path.empty() || thisPage.stopped.contains(file)) return;
    if (isLooping(name)) return;
    load(name);
    currentSoundPath = std::move(path);
    if (kind == Music || kind == Narration)
        loopOwnersBySound.clear(); // these channels play only one sound at a time
    if (loop) loopOwnersBySound[currentSoundPath];
    paused = false;
    float sent = decreaseVolume(volume);
    switch (kind) {
    case Music:
        setBackgroundMusicVolumeJNI(sent);
        playBackgroundMusicJNI(file, loop);
        break;
    case Narration:
        setNarrationVolumeJNI(sent);
        playNarrationJNI(file, loop);
        break;
    case Words:
    case Effects:
        setEffectsVolumeJNI(sent);
        playEffectJNI(file, loop, volume);
        break;
    }
}

void PMAudioChannel::play(const std::string& name, float soundVolume, bool loop, const void* owner) {
    float before = std::exchange(volume, decreaseVolume(soundVolume));
    play(name, loop);
    volume = before;
    if (loop && isLooping(name)) loopOwnersBySound[resolveBookPath(getSoundNameForJava(name))].insert(owner);
}

void PMAudioChannel::stop() {
    switch (kind) {
    case Music: stopBackgroundMusicJNI(); break;
    case Narration: stopNarrationJNI(); break;
    case Words:
    case Effects:
        for (auto& [name, id] : soundIds) stop(name, false);
    }
    currentSoundPath.clear();
    loopOwnersBySound.clear();
}

void PMAudioChannel::stop(const std::string& name, bool forRestOfPage) {
    if (kind == Music || name.empty()) return;
    if (forRestOfPage) thisPage.stopped.insert(getSoundNameForJava(name));
    if (findSoundId(name) == -1) return;
    loopOwnersBySound.erase(resolveBookPath(getSoundNameForJava(name)));
    stopEffectByFilePath(getSoundNameForJava(name));
}

bool PMAudioChannel::releaseLoopedSound(const std::string& name, const void* owner) {
    if (!isLooping(name)) return false;
    auto& owners = loopOwnersBySound[resolveBookPath(getSoundNameForJava(name))];
    const bool wasOwner = owners.erase(owner);
    if (wasOwner && owners.empty()) stop(name, false);
    return wasOwner;
}

void PMAudioChannel::pause() {
    paused = true;
    pauseForAppBackground();
}

void PMAudioChannel::resume() {
    paused = false;
    resumeFromAppBackground();
}

void PMAudioChannel::pauseForAppBackground() {
    switch (kind) {
    case Music: return pauseBackgroundMusicJNI();
    case Narration: return pauseNarrationJNI();
    case Words:
    case Effects: return pauseAllEffectsJNI();
    }
}

void PMAudioChannel::resumeFromAppBackground() {
    if (paused) return;
    switch (kind) {
    case Music: return resumeBackgroundMusicJNI();
    case Narration: return resumeNarrationJNI();
    case Words:
    case Effects: return resumeAllEffectsJNI();
    }
}

void PMAudioChannel::release(const std::string& name) {
    std::string file = getSoundNameForJava(name);
    if (!soundIds.erase(file)) return;
    loopOwnersBySound.erase(resolveBookPath(file));
    unloadEffectJNI(file);
}

void PMAudioChannel::releaseBySoundID(int id) {
    auto known =
        std::find_if(soundIds.begin(), soundIds.end(), [&](auto& sound) { return sound.second == id; });
    if (known != soundIds.end()) release(std::string(known->first));
}

void PMAudioChannel::releaseAll() {
    for (auto& [name, id] : soundIds) unloadEffectJNI(name);
    soundIds.clear();
    thisPage = {};
    loopOwnersBySound.clear();
}

void PMAudioChannel::releaseSoundsOfOldPage(const std::string& pageChangeSound) {
    constexpr float maxKeptSeconds = 2;
    decltype(soundIds)::node_type kept;
    if (findSoundId(pageChangeSound) != -1 && !isLooping(pageChangeSound) &&
        getAudioFileDurationInSeconds(pageChangeSound) <= maxKeptSeconds)
        kept = soundIds.extract(getSoundNameForJava(pageChangeSound));
    releaseAll();
    soundIds.insert(std::move(kept));
}

void PMAudioChannel::unload(const std::string& name) {
    if (!name.empty()) unloadEffectJNI(getSoundNameForJava(name));
}

void PMAudioChannel::setVolume(float newVolume) {
    volume = newVolume;
    if (kind == Music && !currentSoundPath.empty()) setBackgroundMusicVolumeJNI(decreaseVolume(newVolume));
}

void PMAudioChannel::setVolumeForSound(const std::string& name, float newVolume) {
    if (isLooping(name)) return setVolume(newVolume);
    volume = newVolume;
}

float PMAudioChannel::getVolume() const {
    if (kind == Music) return increaseVolume(getBackgroundMusicVolumeJNI());
    if (kind == Effects) return increaseVolume(getEffectsVolumeJNI());
    Log::WriteError("Error getting channel volume.");
    return -1;
}

float PMAudioChannel::getAudioFileDurationInSeconds(const std::string& path) const {
    return getAudioFileDurationInSecondsJNI(getSoundNameForJava(path));
}

} // namespace pagemoor
