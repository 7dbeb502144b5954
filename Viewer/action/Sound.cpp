#include "Viewer/action/Sound.h"

#include "Viewer/book/Page.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void ActionChangeBackgroundMusic::callback(PageItem&) { page.changeMusic(dto().getMusicFilePath()); }

void ActionFadeToBackgroundMusic::callback(PageItem&) {
    page.prepareToExecuteFadeToBackgroundMusic(dto().getFadeTo(), dto().getDuration(), getActionId());
}

ActionStopSoundEffect::ActionStopSoundEffect(PageItem& owner, const Ptr<DTOStopSoundEffect>& dto)
    : ActionCall(owner, dto) {
    PlatformSpecifics::loadSoundEffect(dto->getSoundEffectFilePath());
}

void ActionStopSoundEffect::callback(PageItem&) {
    PMAudioManager::sharedInstance().effects.stop(dto().getSoundEffectFilePath(),
                                                  dto().getStopSoundForever());
}

} // namespace pagemoor
