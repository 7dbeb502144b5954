#pragma once

#include "DTO/physics/DTOAmbient.h"
#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// A part of the page that is filled with water, air or honey. Nothing of it is drawn; bodies with thrust
/// float in it.
class Ambient : public PageItem {
public:
    /// `origin` is where the page's items begin, in world points.
    Ambient(Page& page, Ptr<DTOAmbient> dto, Point origin);

    Rect getRect() const;
    float getDensity() const { return density; }
    void playSoundOnEnter() const;

private:
    std::string soundOnEnter;
    float soundVolume, density;
    Point origin;
};

} // namespace pagemoor
