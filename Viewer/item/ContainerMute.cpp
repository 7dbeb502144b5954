#include "Viewer/item/ContainerMute.h"

#include "engine/scene/Scheduler.h"

namespace pagemoor {

namespace {

bool isInsideMutedContainer(const engine::Node* node) {
    for (; node; node = node->getParent())
        if (auto* owner = dynamic_cast<const HidingOwner*>(node); owner && owner->isContentMuted())
            return true;
    return false;
}

} // namespace

void ContainerMute::unmute(const PageItem& item) {
    // Find the item that starts the playback: the item whose task is being executed at the moment. If this
    // item is muted, it must not remove the muting. If a touch starts the playback, there is no such item.
    const auto* starter = engine::Scheduler::shared().getCurrentTask();
    const engine::Node* from = starter ? starter->getNode() : nullptr;
    while (from && !dynamic_cast<const PageItem*>(from)) from = from->getParent();
    if (from && isMuted(static_cast<const PageItem&>(*from))) return;
    for (auto* node = item.getParent(); node; node = node->getParent())
        if (auto* owner = dynamic_cast<HidingOwner*>(node)) owner->setContentMuted(false);
}

bool ContainerMute::isMuted(const PageItem& item) {
    return isInsideMutedContainer(&item) && item.isHiddenByContainer();
}

} // namespace pagemoor
