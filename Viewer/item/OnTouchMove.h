#pragma once

#include "DTO/motion/DTONotCollidesTouch.h"
#include "DTO/motion/DTOTouchMove.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/item/PanOverride.h"

namespace pagemoor {

/// The base class of touch behaviours. A touch behaviour defines what happens while a finger moves on an
/// item: for example, the finger drags, rotates or paints the item. This class plays the sounds.
class OnTouchMove {
public:
    OnTouchMove(PageItem& owner, const Ptr<DTOTouchMove>& record);
    virtual ~OnTouchMove() = default;
    /// Creates the touch behaviour for a record. Returns null if the record is null or has no effect. Defined
    /// in `Viewer/page/TouchMoveFactory.cpp`, because this folder does not know the derived classes.
    static std::unique_ptr<OnTouchMove> factoryOnTouchMove(PageItem& owner, const Ptr<DTOTouchMove>& record);

    virtual void onTouchBegan(const engine::Touch& touch);
    /// Called by `onTouchBegan` after the sound has started.
    virtual void pageitemOnTouchBegan(const engine::Touch&) {}
    virtual void onTouchMoved(const engine::Touch&) {}
    virtual void onTouchEnded(const engine::Touch& touch);
    /// Called instead of `onTouchEnded` if the item does not claim the touch, or if the item leaves the
    /// scene.
    virtual void onTouchLost() { panOverride.restorePanning(); }
    /// Called in every frame while a finger touches the item.
    virtual void onTouchPressed();
    virtual void onEnter() {}
    virtual void update(float /*dt*/) {}
    /// Called when the container around the item has moved the item, for example because the same finger
    /// scrolls the container.
    virtual void onMovedByContainer(Point /*offset*/) {}
    /// Returns whether a finger changes the item without moving it, for example by painting or rotating it.
    virtual bool changesItemInPlace() const { return false; }
    /// Returns whether a drag on the item must not scroll the container around it.
    virtual bool preventsScrollingOf(const DragScroller& /*container*/) const { return changesItemInPlace(); }

protected:
    void playRepeatedSound();

    PageItem& owner;
    PanOverride panOverride{owner}; ///< prevents or inverts the movement of the page during a touch

private:
    float soundVolume = 1;
    std::string soundEffect;
    std::vector<std::string> randomSounds;
    std::int64_t minSoundInterval = 0; ///< in microseconds
    std::int64_t nextSoundTime = 0;    ///< the earliest time of the next sound, in microseconds
};

/// Receives the touches on the page that no item has claimed. The item must be directly on the page.
class NotCollidesTouch {
public:
    virtual ~NotCollidesTouch() = default;
    /// Returns null if the record is null or has no effect.
    static std::unique_ptr<NotCollidesTouch> factoryNotCollidesTouch(PageItem& owner,
                                                                     const Ptr<DTONotCollidesTouch>& record);
    virtual void onTouchBegan(const engine::Touch& touch) = 0;
};

} // namespace pagemoor
