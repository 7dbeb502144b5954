#include "Viewer/item/Curtain.h"

#include "engine/scene/Scheduler.h"

namespace pagemoor {

namespace {

bool isSilent(const engine::Node* node) {
    for (; node; node = node->getParent())
        if (auto* owner = dynamic_cast<const HidingOwner*>(node); owner && owner->silent) return true;
    return false;
}

} // namespace

void Curtain::lift(const PageItem& item) {
    // A muted item cannot remove the muting. If the reader has touched an item, no task is running, and the
    // muting is always removed.
    const auto* starter = engine::Scheduler::shared().getStepping();
    const engine::Node* from = starter ? starter->getNode() : nullptr;
    while (from && !dynamic_cast<const PageItem*>(from)) from = from->getParent();
    if (from && isDown(static_cast<const PageItem&>(*from))) return;
    for (auto* node = item.getParent(); node; node = node->getParent())
        if (auto* owner = dynamic_cast<HidingOwner*>(node)) owner->silent = false;
}

bool Curtain::isDown(const PageItem& item) { return isSilent(&item) && item.isPutAway(); }

} // namespace pagemoor
