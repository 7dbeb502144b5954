#include "platform/android/PMAudioManager.h"

#include "DTO/util/PMEventController.h"
#include "platform/android/jni/AudioJni.h"

#include <memory>

namespace pagemoor {
namespace {

std::unique_ptr<PMAudioManager>& instance() {
    static std::unique_ptr<PMAudioManager> manager;
    return manager;
}

} // namespace

PMAudioManager& PMAudioManager::sharedInstance() {
    if (!instance()) instance().reset(new PMAudioManager);
    return *instance();
}

void PMAudioManager::cleanup() {
    sharedInstance().releaseAll();
    instance().reset();
}

void PMAudioManager::pause() {
    for (auto* channel : {&music, &narration, &spokenWords, &effects}) channel->pauseForAppBackground();
}

void PMAudioManager::resume() {
    for (auto* channel : {&music, &narration, &spokenWords, &effects}) channel->resumeFromAppBackground();
}

void PMAudioManager::releaseAll() {
    for (auto* channel : {&music, &narration, &effects, &spokenWords}) channel->releaseAll();
}

void PMAudioManager::isSystemMute() const {
    if (auto muted = isSystemMuteJNI()) PMEventController::EmitDeviceIsMuteResponse(*muted);
}

void PMAudioManager::setSystemVolume(float volume) const { setSystemVolumeJNI(volume); }

float PMAudioManager::getSystemVolume() const { return getSystemVolumeJNI(); }

} // namespace pagemoor
