#pragma once

#include "DTO/physics/DTOAmbient.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// An invisible area of the page that is filled with a medium such as water or air. Each
/// `PhysicsBodyWithThrust` floats or sinks in it.
class Ambient : public PageItem {
public:
    Ambient(Page& page, Ptr<DTOAmbient> record, Point pageOriginInWorld);

    Rect getRect() const;
    float getDensity() const { return density; }
    void playSoundOnEnter() const;

private:
    std::string soundOnEnter;
    float soundVolume, density;
    Point pageOriginInWorld;
};

} // namespace pagemoor
