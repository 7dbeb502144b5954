#include "Viewer/media/SerialetNavigation.h"

#include "Viewer/book/Page.h"
#include "Viewer/scroll/PMScroll.h"

#include <cmath>

namespace pagemoor {

SerialetNavigationItem::SerialetNavigationItem(Page& page, Ptr<DTOSerialetNavigationItem> dto,
                                               SerialetNavigation& navigation, int index)
    : BaseButton(page, std::move(dto)), navigation(&navigation), index(index) {}

void SerialetNavigationItem::onButtonPressed() {
    auto strip = navigation.lock();
    if (!strip) return;
    auto description = getDTOAs<DTOSerialetNavigationItem>();
    strip->onSerialetNavigationItemPressed(description->getTimeBeforeBlock(), index);
    runActionById(description->getActionOnNavigationItemSelected());
}

SerialetNavigation::SerialetNavigation(Page& page, Ptr<DTOSerialetNavigation> description)
    : ItemGroup(page, description) {
    if (!description->getScroll()) return;
    scroll = make<PMScrollContainer>(getPage(), description->getScroll());
    addItem(scroll);
    if (description->getNavigationItems()) initializeNavigationItems();
}

/// Creates the buttons side by side, and scales each button to the height of the scroll container.
void SerialetNavigation::initializeNavigationItems() {
    auto description = getDTOAs<DTOSerialetNavigation>();
    int index = 0;
    float x = 0;
    for (const auto& item : description->getNavigationItems()->getItems()) {
        auto dto = cast<DTOSerialetNavigationItem>(item);
        if (!dto) continue;
        auto button = make<SerialetNavigationItem>(getPage(), dto, *this, index++);
        const Size size = button->getContentSize();
        const float scale = size.height > 0 ? scroll->getViewSize().height / size.height : 1;
        button->setScale(scale);
        button->setPosition(Point{x, 0} + button->getAnchorPointInPoints() * scale);
        x = std::trunc(x + scale * size.width) + float(description->getSpaceBetweenIcons());
        scroll->addItem(button);
    }
    constexpr float roomToPull = 1.4f;
    auto* behaviour = scroll->getScroll();
    if (auto* axis = behaviour ? behaviour->getHorizontalAxis() : nullptr)
        axis->setContainerSize(roomToPull * scroll->getContentRect().size.width);
}

SerialetItem* SerialetNavigation::findControlledEpisode() const {
    return dynamic_cast<SerialetItem*>(findItem(getDTOAs<DTOSerialetNavigation>()->getSerialet()));
}

void SerialetNavigation::setItemsActive(bool active) {
    if (scroll) setActiveItems(scroll->getChildren(), active);
}

void SerialetNavigation::onSerialetNavigationItemPressed(float timeBeforeBlock, int index) {
    setItemsActive(false);
    scheduleOnce("reactivateItems", 1, [this](float) {
        if (getActive()) setItemsActive(true);
    });
    auto* episode = findControlledEpisode();
    if (episode && !(episode->isCoverBlock(index) && index == episode->getCurrentBlockIndex()))
        episode->goToPausePoint(index, timeBeforeBlock);
}

} // namespace pagemoor
