#include "Viewer/body/Ambient.h"

#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

Ambient::Ambient(Page& page, Ptr<DTOAmbient> description, Point pageOriginInWorld)
    : PageItem(page, description), soundOnEnter(description->getSoundOnEnter()),
      soundVolume(description->getSoundVolume()), density(description->getDensity()),
      pageOriginInWorld(pageOriginInWorld) {
    PlatformSpecifics::loadSoundEffect(soundOnEnter);
}

Rect Ambient::getRect() const {
    auto description = getDTOAs<DTOAmbient>();
    return {pageOriginInWorld + Point{float(description->getX()), float(description->getY())} +
                getOffsetForScreenSize(),
            {float(description->getWidth()), float(description->getHeight())}};
}

void Ambient::playSoundOnEnter() const {
    PMAudioManager::sharedInstance().effects.play(soundOnEnter, soundVolume, false);
}

} // namespace pagemoor
