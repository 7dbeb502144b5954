/*
 * Provides the area, density and entry sound of a medium on a page. Sound, volume and density are
 * copied from the record once, and the sound is loaded in the constructor, before
 * `playSoundOnEnter` can need it.
 */
#include "Viewer/body/Ambient.h"

#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

Ambient::Ambient(Page& page, Ptr<DTOAmbient> record, Point pageOriginInWorld)
    : PageItem(page, record), soundOnEnter(record->getSoundOnEnter()), soundVolume(record->getSoundVolume()),
      density(record->getDensity()), pageOriginInWorld(pageOriginInWorld) {
    PlatformSpecifics::loadSoundEffect(soundOnEnter);
}

Rect Ambient::getRect() const {
    // Position and size are read from the record at each call, unlike the density.
    auto record = getDTOAs<DTOAmbient>();
    return {pageOriginInWorld + Point{float(record->getX()), float(record->getY())} +
                getOffsetForScreenSize(),
            {float(record->getWidth()), float(record->getHeight())}};
}

void Ambient::playSoundOnEnter() const {
    PMAudioManager::sharedInstance().effects.play(soundOnEnter, soundVolume, false);
}

} // namespace pagemoor
