#include "Viewer/body/Ambient.h"

#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

Ambient::Ambient(Page& page, Ptr<DTOAmbient> description, Point origin)
    : PageItem(page, description), soundOnEnter(description->getSoundOnEnter()),
      soundVolume(description->getSoundVolume()), density(description->getDensity()), origin(origin) {
    PlatformSpecifics::loadSoundEffect(soundOnEnter);
}

Rect Ambient::getRect() const {
    auto description = getDTOAs<DTOAmbient>();
    return {origin + Point{float(description->getX()), float(description->getY())} + getScreenOffset(),
            {float(description->getWidth()), float(description->getHeight())}};
}

void Ambient::playSoundOnEnter() const {
    PMAudioManager::sharedInstance().effects.play(soundOnEnter, soundVolume, false);
}

} // namespace pagemoor
