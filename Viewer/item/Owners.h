#pragma once

#include "utility/Geometry.h"

/// What an item may lie in that changes how it is touched or moves. Items find the nearest one above them.
namespace pagemoor {

/// Shows only a part of its items.
class ClippingOwner {
public:
    virtual ~ClippingOwner() = default;
    virtual bool checkIfIsInsideVisibleArea(kiv::math::Point world) = 0;
};

/// Scrolls when one of its items is dragged. Points are world points.
class ScrollOwner {
public:
    virtual ~ScrollOwner() = default;
    virtual bool takesDragsOfItems() const = 0;
    virtual void dragBegan(kiv::math::Point point) = 0;
    virtual void dragMoved(kiv::math::Point from, kiv::math::Point to) = 0;
    virtual void dragEnded(kiv::math::Point from, kiv::math::Point to) = 0;
    /// Ends the drag instead when the finger never went anywhere or is lost.
    virtual void dragDropped() = 0;
    /// Every frame while the drag lasts.
    virtual void dragPressed() = 0;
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
    virtual bool putsItemsAway() const = 0;
};

/// Tells its items when that time is. What is heard there, and what moves the camera, begins then.
class Stage : public HidingOwner {};

} // namespace pagemoor
