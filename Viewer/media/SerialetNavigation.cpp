#include "Viewer/media/SerialetNavigation.h"

#include "Viewer/book/Page.h"
#include "Viewer/scroll/PMScroll.h"

#include <cmath>

namespace pagemoor {

SerialetNavigationItem::SerialetNavigationItem(Page& page, Ptr<DTOSerialetNavigationItem> record,
                                               SerialetNavigation& navigation, int index)
    : BaseButton(page, std::move(record)), navigation(&navigation), index(index) {}

void SerialetNavigationItem::onButtonPressed() {
    auto strip = navigation.lock();
    if (!strip) return;
    auto record = getDTOAs<DTOSerialetNavigationItem>();
    runActionById(record->getActionOnNavigationItemSelected());
    strip->onSerialetNavigationItemPressed(record->getTimeBeforeBlock(), index);
}

SerialetNavigation::SerialetNavigation(Page& page, Ptr<DTOSerialetNavigation> record)
    : ItemGroup(page, record) {
    if (!record->getScroll()) return;
    scroll = make<PMScrollContainer>(getPage(), record->getScroll());
    addItem(scroll);
    if (record->getNavigationItems()) initializeNavigationItems();
}

/// Creates the buttons side by side, and scales each button to the height of the scroll container.
void SerialetNavigation::initializeNavigationItems() {
    auto record = getDTOAs<DTOSerialetNavigation>();
    int index = 0;
    float x = 0;
    for (const auto& item : record->getNavigationItems()->getItems()) {
        auto buttonRecord = cast<DTOSerialetNavigationItem>(item);
        if (!buttonRecord) continue;
        auto button = make<SerialetNavigationItem>(getPage(), buttonRecord, *this, index++);
        const Size size = button->getContentSize();
        const float scale = size.height > 0 ? scroll->getViewSize().height / size.height : 1;
        button->setScale(scale);
        button->setPosition(Point{x, 0} + button->getAnchorPointInPoints() * scale);
        x = std::trunc(x + scale * size.width) + float(record->getSpaceBetweenIcons());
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
