#include "Viewer/action/Sound.h"

#include "Viewer/book/Page.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void ActionChangeBackgroundMusic::callback(PageItem&) { page.changeMusic(getRecord().getMusicFilePath()); }

void ActionFadeToBackgroundMusic::callback(PageItem&) {
    page.prepareToExecuteFadeToBackgroundMusic(getRecord().getFadeTo(), getRecord().getDuration(),
                                               getActionId());
}

ActionStopSoundEffect::ActionStopSoundEffect(PageItem& owner, const Ptr<DTOStopSoundEffect>& record)
    : ActionCall(owner, record) {
    PlatformSpecifics::loadSoundEffect(record->getSoundEffectFilePath());
}

void ActionStopSoundEffect::callback(PageItem&) {
    PMAudioManager::sharedInstance().effects.stop(getRecord().getSoundEffectFilePath(),
                                                  getRecord().getStopSoundForever());
}

} // namespace pagemoor
