#include "Viewer/body/Hole.h"

#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

namespace {

constexpr float moveDuration = 0.2f; ///< seconds for each part of the movement

void setBodyEnabled(PageItem& item, bool on) {
    if (item.getBehavior()) item.getBehavior()->setIsPhysicsOn(on);
}

/// Converts a point from world coordinates to the coordinates of the item's parent.
Point convertToParent(const PageItem& item, Point world) {
    return item.getParent() ? item.getParent()->convertToNodeSpace(world) : world;
}

} // namespace

Hole::Hole(Ptr<DTOHole> record, PageItem& item) : ImmaterialBody(record, item), record(record) {
    PlatformSpecifics::loadSoundEffect(record->getSoundEffect());
    PlatformSpecifics::loadSoundEffect(record->getHoleOpenedSoundEffect());
}

void Hole::CollidesWithObject(ImmaterialBody* other) {
    if (!other) return;
    Ptr<PageItem> self = &item, fallen = &other->getItem();
    ImmaterialBody::CollidesWithObject(other);
    // The actions of the collision may have removed an item.
    Ptr<PageItem> sender = self->findItem(record->getSenderHole());
    if (self->getBehavior() == this && fallen->getParent() && sender) effectHole(*fallen, *sender);
}

/// Moves `fallenItem` into this hole and out of the hole `exitItem`. Several items can move at the same time,
/// so the values for each item are stored in its engine actions.
void Hole::effectHole(PageItem& fallenItem, PageItem& exitItem) {
    using namespace engine;
    Point world = exitItem.getBehavior() ? exitItem.getBehavior()->getOutlineCentre()
                                         : exitItem.convertAnchorOffsetToWorld({});
    Point middle = convertToParent(fallenItem, getOutlineCentre()), exit = convertToParent(fallenItem, world);
    bool fades =
        record->getActionWhenReturnToBegin().empty() && item.findItem(record->getHoleOpenedEffectID());
    auto setDepth = [&fallenItem](int depth) {
        if (fallenItem.getParent()) fallenItem.setDepth(depth, *fallenItem.getParent());
    };

    setBodyEnabled(fallenItem, false);
    auto fall = sequence({
        moveTo(moveDuration, middle),
        createCallAction([setDepth, record = record] {
            setDepth(int(record->getLowDepth()));
            PMAudioManager::sharedInstance().effects.play(record->getSoundEffect(), false);
        }),
        moveTo(moveDuration, middle + Point{0, 50}),
        createCallAction([&fallenItem, fades] {
            if (fades) fallenItem.runBaseAction(fadeOut(0), true);
            fallenItem.setRotation(0);
        }),
        delay(0.1f),
        // The item appears above the other hole, and then moves down to it.
        placeAt({exit.x, exit.y * 1.15f}),
        moveTo(moveDuration, exit),
        createCallAction([&fallenItem, fades, setDepth, depth = fallenItem.getDepth()] {
            setDepth(depth);
            if (fades) fallenItem.runBaseAction(fadeIn(0.7f), true);
        }),
        delay(0.4f),
        createCallAction([&fallenItem] { setBodyEnabled(fallenItem, true); }),
    });
    fallenItem.runUnstoppableAction(fall);

    // Switches off the other hole for some time, because the item would immediately fall into it. If another
    // item comes out of the hole, this time begins again.
    exitItem.runUnstoppableAction(sequence({delay(1), createCallAction([&exitItem] {
                                                setBodyEnabled(exitItem, false);
                                                exitItem.scheduleOnce("openHole", 1.5f, [&exitItem](float) {
                                                    setBodyEnabled(exitItem, true);
                                                });
                                            })}));

    item.runActionById(record->getActionWhenReturnToBegin());
    if (fades) showExitEffect(world);
}

/// Shows the item "Hole Opened Effect Id" for a moment, where the body is going to appear.
void Hole::showExitEffect(const Point& exitInWorld) {
    using namespace engine;
    PageItem& effect = *item.findItem(record->getHoleOpenedEffectID());
    Point exit = convertToParent(effect, exitInWorld);
    constexpr float opening = 0.4f;
    effect.setPosition(exit);
    effect.runAction(sequence({
        delay(moveDuration),
        createCallAction([record = record] {
            PMAudioManager::sharedInstance().effects.play(record->getHoleOpenedSoundEffect(), 1, false);
        }),
        runTogether({moveTo(opening, exit - Point{20, 20}), scaleTo(opening, 1, 1)}),
        delay(1 - opening),
        runTogether({moveTo(opening, exit), scaleTo(opening, 0, 0)}),
    }));
}

} // namespace pagemoor
