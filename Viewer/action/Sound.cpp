#include "Viewer/action/Sound.h"

#include "DTO/book/DTOPageAttributes.h"
#include "Viewer/book/Page.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void ActionChangeBackgroundMusic::callback(PageItem&) {
    auto& music = PMAudioManager::sharedInstance().music;
    float volume = music.getVolume();
    music.play(dto().getMusicFilePath(), volume, true);
    // `play` makes the music a little quieter each time, so the volume must be set again.
    music.setVolume(volume);
    // If the next page continues this music and has the default volume, it uses `Book::musicVolume`. If the
    // current page has a "Music Volume" for its own music, the next page uses the same volume.
    const auto own = page.getDTO()->getPageAttributes();
    float& begun = page.getBook().musicVolume;
    if (begun == -1) begun = 1;
    if (!own->getMusicFilePath().empty() && own->getMusicVolume() != defaultMusicVolume)
        begun = own->getMusicVolume();
}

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
