#pragma once

#include "utility/Geometry.h"
#include "utility/Ptr.h"

/// What an item may lie in that changes how it is touched or moves. Items find the nearest one above them.
namespace pagemoor {

class PageItem;

/// Shows only a part of its items.
class ClippingOwner {
public:
    virtual ~ClippingOwner() = default;
    virtual bool checkIfIsInsideVisibleArea(kiv::math::Point world) = 0;
};

/// Scrolls when it or one of its items is dragged. Points are world points.
///
/// A finger is known by the item that it is on. Of several the first that goes anywhere is followed, until it
/// is lifted; one that only rests there stops nobody.
class ScrollOwner {
public:
    virtual ~ScrollOwner() = default;
    virtual bool takesDragsOfItems() const = 0;

    void fingerBegan(PageItem& on);
    void fingerMoved(PageItem& on, kiv::math::Point from, kiv::math::Point to);
    void fingerEnded(PageItem& on);
    /// Instead of an end when the finger never went anywhere or is lost.
    void fingerLost(PageItem& on);
    /// Every frame while the finger drags.
    virtual void dragPressed() {}
    /// How far fingers have moved what it scrolls.
    kiv::math::Point getDragged() const { return dragged; }

protected:
    virtual void dragBegan() = 0;
    /// Answers how far that moved what it scrolls.
    virtual kiv::math::Point dragMoved(kiv::math::Point from, kiv::math::Point to) = 0;
    virtual void dragEnded() = 0;
    virtual void dragDropped() = 0;

private:
    /// No other finger is followed.
    bool isFreeFor(const PageItem& on) const;

    kiv::util::WeakPtr<PageItem> followed; ///< the item that the finger is on
    kiv::math::Point dragged;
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
    virtual bool putsAway(PageItem& item) const = 0;
};

/// Tells its items when that time is. What is heard there, and what moves the camera, begins then.
class Stage : public HidingOwner {};

} // namespace pagemoor
