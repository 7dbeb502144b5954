#include "Viewer/body/Ambient.h"

#include "Viewer/screen/PMWindowHelper.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

Ambient::Ambient(Page& page, Ptr<DTOAmbient> description, Point origin)
    : PageItem(page, description), soundOnEnter(description->getSoundOnEnter()),
      soundVolume(description->getSoundVolume()), density(description->getDensity()) {
    Point bleeding{description->getBleedingOffsetX(), description->getBleedingOffsetY()};
    Point corner = origin + Point{float(description->getX()), float(description->getY())};
    rect = {PMWindowHelper::sharedInstance().addBleedingToPoint(corner, bleeding),
            {float(description->getWidth()), float(description->getHeight())}};
    PlatformSpecifics::loadSoundEffect(soundOnEnter);
}

void Ambient::playSoundOnEnter() const {
    PMAudioManager::sharedInstance().effects.play(soundOnEnter, soundVolume, false);
}

} // namespace pagemoor
