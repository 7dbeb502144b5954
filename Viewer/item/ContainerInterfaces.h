#pragma once

#include "utility/Geometry.h"

/// Interfaces of containers that influence the items inside them.
namespace pagemoor {

class PageItem;

/// A container that shows only a part of its items.
class ClippingOwner {
public:
    virtual ~ClippingOwner() = default;
    /// Returns whether the container shows its items at this position in world coordinates.
    virtual bool checkIfIsInsideVisibleArea(kiv::math::Point world) = 0;
};

/// A button with a popup, and with a layer between the popup and the page. A tap on the layer closes the
/// popup. If an item in the popup has refused a touch, the same touch must not close the popup.
class ModalLayerOwner {
public:
    virtual ~ModalLayerOwner() = default;
    virtual void onTouchRefusedByItem(kiv::math::Point world) = 0;
};

/// A container in which gravity can be turned off. Its items then do not fall.
class GravityOwner {
public:
    virtual ~GravityOwner() = default;
    virtual bool isGravityOff() const = 0;
};

/// A container that can hide its items, for example a popup that can be closed. Hidden items do not collide
/// and cannot be touched.
class HidingOwner {
public:
    virtual ~HidingOwner() = default;
    virtual bool hidesItem(const PageItem& item) const = 0;
    /// Returns whether the content is muted. Videos inside the container then cannot start, and texts are
    /// read without sound. The muting begins when the container closes. It ends when the container opens, or
    /// when an item outside the container starts a video or a reading inside it.
    bool isContentMuted() const { return contentMuted; }
    void setContentMuted(bool muted) { contentMuted = muted; }

private:
    bool contentMuted = false;
};

/// A block is one of several groups of items that a container shows one at a time. The items of the next
/// block are created while this block is still hidden. Some of their actions, for example sounds, begin when
/// the block is shown (see `waitsForVisibleBlock`).
class PreparedBlock : public HidingOwner {};

} // namespace pagemoor
