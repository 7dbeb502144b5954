#include "Viewer/item/OnTouchMove.h"

#include "Viewer/book/Page.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Clock.h"
#include "utility/Random.h"

namespace pagemoor {

namespace {

Strings getSoundsForLanguage(const std::string& language, const DTOTouchMove& record) {
    if (language == "EN-US") return record.getSoundsDictionaryENUS();
    if (language == "ES-MX") return record.getSoundsDictionaryESMX();
    if (language == "PT-BR") return record.getSoundsDictionaryPTBR();
    if (language == "EN-UK") return record.getSoundsDictionaryENUK();
    return {};
}

} // namespace

OnTouchMove::OnTouchMove(PageItem& owner, const Ptr<DTOTouchMove>& record) : owner(owner) {
    if (!record) return;
    kiv::util::Random::seedWithTime();
    soundVolume = record->getSoundVolume();
    soundEffect = record->getSoundEffect();
    minSoundInterval = record->getTimeInterval();
    randomSounds = getSoundsForLanguage(owner.getBook().getLanguage(), *record);
    PlatformSpecifics::loadSoundEffect(randomSounds);
}

void OnTouchMove::onTouchBegan(const engine::Touch& touch) {
    PMAudioManager::sharedInstance().effects.play(soundEffect, soundVolume, false);
    pageitemOnTouchBegan(touch);
}

void OnTouchMove::onTouchPressed() { playRepeatedSound(); }

void OnTouchMove::playRepeatedSound() {
    auto now = kiv::util::Clock::microseconds();
    if (now <= nextSoundTime) return;
    nextSoundTime = now + minSoundInterval;
    PMAudioManager::sharedInstance().effects.play(soundEffect, false);
}

void OnTouchMove::onTouchEnded(const engine::Touch&) {
    panOverride.restorePanning();
    if (randomSounds.empty()) return;
    const auto& sound = randomSounds[kiv::util::Random::nextIntegerBelow(int(randomSounds.size()))];
    PMAudioManager::sharedInstance().effects.play(sound, soundVolume, false);
}

} // namespace pagemoor
