#include "Viewer/scroll/PMScrollContainerSnap.h"

#include "Viewer/scroll/PMScroll.h"

namespace pagemoor {

namespace {

constexpr float snapSeconds = 0.25f;

} // namespace

PMScrollContainerSnap::PMScrollContainerSnap(Page& page, Ptr<DTOPMScrollContainerSnap> dto)
    : PMScrollContainer(page, dto), scaleUpRadius(dto->getScaleUpRadius()),
      scaleUpPercentage(dto->getScaleUpPercentage()) {
    if (auto indicator = dto->getPositionIndicator()) {
        positionIndicator = make<PositionIndicator>(getPage(), indicator);
        addChild(positionIndicator, positionIndicator->getDepth());
    }
    showPosition();
}

void PMScrollContainerSnap::addItemList(const std::vector<Ptr<PageItem>>& list) {
    PMScrollContainer::addItemList(list);
    for (const auto& item : items) scaleItem(*item);
    snapToPosition(0, Among::All);
}

void PMScrollContainerSnap::showPosition() {
    if (!positionIndicator) return;
    positionIndicator->setNumberOfItems(int(items.size()));
    positionIndicator->setSelectedItem(getClosestItem(Among::All).index);
}

// --- The item in the middle

float PMScrollContainerSnap::getDistance(const PageItem& item) const {
    Size size = item.getContentSize(), view = getContentSize();
    Point way =
        item.nodeToParent()({size.width / 2, size.height / 2}) - Point{view.width / 2, view.height / 2};
    return getScrollType() == ScrollType::Horizontal ? way.x : way.y;
}

float PMScrollContainerSnap::getSpeed() const {
    auto* scroll = getScroll();
    if (!scroll) return 0;
    return getScrollType() == ScrollType::Horizontal ? scroll->getVelocity().x : scroll->getVelocity().y;
}

PMScrollContainerSnap::Closest PMScrollContainerSnap::getClosestItem(Among among) const {
    constexpr float standstill = 0.1f;
    constexpr float inTheMiddle = 0.5f; ///< items do not stop exactly in the middle
    Closest closest;
    if (getScrollType() == ScrollType::None) return closest;
    float speed = getSpeed();
    bool onlyComing = among == Among::Coming && std::abs(speed) > standstill;
    for (int i = 0; i < int(items.size()); ++i) {
        float way = -getDistance(*items[i]),
              ahead = onlyComing ? std::copysign(1.0f, speed) * way : std::abs(way);
        if (ahead >= -inTheMiddle && ahead < closest.distance) closest = {i, ahead, way};
    }
    return closest.index < 0 && onlyComing ? getClosestItem(Among::All) : closest;
}

void PMScrollContainerSnap::snapToPosition(float duration, Among among) {
    Closest closest = getClosestItem(among);
    if (closest.index < 0) return;
    stopScroll();
    slideItems(getScrollType() == ScrollType::Horizontal ? Point{closest.way, 0} : Point{0, closest.way},
               duration);
}

void PMScrollContainerSnap::scaleItem(PageItem& item) const {
    float distance = std::abs(getDistance(item));
    bool isNear = getScrollType() != ScrollType::None && scaleUpRadius > 0 && distance <= scaleUpRadius;
    item.setScale(1 + (isNear ? 1 - distance / scaleUpRadius : 0) * scaleUpPercentage);
}

// --- Stopping at an item

void PMScrollContainerSnap::onLetGo() {
    if (getScroll()->hasInertia())
        snapPending = true;
    else
        snapToPosition(snapSeconds, Among::All);
}

void PMScrollContainerSnap::update(float dt) {
    PMScrollContainer::update(dt);
    if (snapPending && getEnabledScroll() &&
        std::abs(getSpeed()) <= getClosestItem(Among::Coming).distance / snapSeconds) {
        snapPending = false;
        snapToPosition(snapSeconds, Among::Coming);
    }
    for (const auto& item : items) scaleItem(*item);
    showPosition();
}

} // namespace pagemoor
