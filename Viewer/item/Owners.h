#pragma once

#include "utility/Geometry.h"

/// What an item may lie in that changes how it is touched or moves. Items find the nearest one above them.
namespace pagemoor {

class PageItem;

/// Shows only a part of its items.
class ClippingOwner {
public:
    virtual ~ClippingOwner() = default;
    virtual bool checkIfIsInsideVisibleArea(kiv::math::Point world) = 0;
};

/// Lies over the page, with a shade around it. What one of its items refuses is not for that.
class ShadeOwner {
public:
    virtual ~ShadeOwner() = default;
    virtual void onTouchRefused(kiv::math::Point world) = 0;
};

/// Keeps the bodies of its items still until it lets them go.
class BodyOwner {
public:
    virtual ~BodyOwner() = default;
    virtual bool holdsItems() const = 0;
};

/// Keeps its items out of sight until their time comes. Nobody meets them there.
class HidingOwner {
public:
    virtual ~HidingOwner() = default;
    virtual bool putsAway(const PageItem& item) const = 0;
    /// It has closed, and since then nobody outside has started what plays there.
    bool silent = false;
};

/// Tells its items when that time is. What is heard there, and what moves the camera, begins then.
class Stage : public HidingOwner {};

} // namespace pagemoor
