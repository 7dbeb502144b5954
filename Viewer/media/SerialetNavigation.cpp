#include "Viewer/media/SerialetNavigation.h"

#include "Viewer/book/Page.h"
#include "Viewer/scroll/PMScroll.h"

#include <cmath>
#include <limits>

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
    adopt(scroll);
    if (description->getNavigationItems()) initializeNavigationItems();
}

/// Side by side, each as high as the view.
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
        scroll->adopt(button);
    }
    constexpr float roomToPull = 1.4f;
    auto* behaviour = scroll->getScroll();
    if (auto* axis = behaviour ? behaviour->getHorizontal() : nullptr)
        axis->setContainerSize(roomToPull * scroll->getContentRect().size.width);
}

SerialetItem* SerialetNavigation::findEpisode() const {
    return dynamic_cast<SerialetItem*>(findItem(getDTOAs<DTOSerialetNavigation>()->getSerialet()));
}

void SerialetNavigation::setItemsActive(bool active) {
    if (scroll) setActiveItems(scroll->getChildren(), active);
}

void SerialetNavigation::onSerialetNavigationItemPressed(float timeBeforeBlock, int index) {
    constexpr float untilBlockIsThere = 0.5f;
    auto* episode = findEpisode();
    const bool isCover = episode && episode->isCoverBlock(index);
    setItemsActive(false);
    if (!episode || !episode->getPausePoint(index) || (isCover && index == episode->getCurrentBlockIndex()))
        return reactivateItems();
    episode->jumpToBlock(index, !isCover);
    const Press press{timeBeforeBlock, index};
    scheduleOnce("changeVideoTime", untilBlockIsThere, [this, press](float) { changeVideoTime(press); });
}

/// Null when something else has led the episode to another block since: the last wish counts.
SerialetItem* SerialetNavigation::findEpisodeFor(const Press& press) const {
    auto* episode = findEpisode();
    return episode && episode->getVideo() && episode->getCurrentBlockIndex() == press.index ? episode
                                                                                            : nullptr;
}

void SerialetNavigation::changeVideoTime(Press press) {
    auto* episode = findEpisodeFor(press);
    if (!episode) return reactivateItems();
    Video* video = episode->getVideo();
    const float stop = *episode->getPausePoint(press.index);
    const bool isCover = episode->isCoverBlock(press.index);
    episode->setLastPauseTime(SerialetItem::noPause);
    episode->takeBackVideo();
    video->pauseVideo();
    // The film may have come to a stop meanwhile, and shown the block before its time.
    if (!isCover) episode->showHideCurrentBlock(false);
    video->setVideoCurrentTime(isCover ? stop : stop - press.timeBeforeBlock, true);
    if (isCover) return reactivateItems();
    scheduleOnce("resumeLogic", 0, [this, press](float) { resumeLogic(press); });
}

void SerialetNavigation::resumeLogic(Press press) {
    reactivateItems();
    auto* episode = findEpisodeFor(press);
    if (!episode) return;
    Video* video = episode->getVideo();
    if (press.timeBeforeBlock > std::numeric_limits<float>::epsilon()) return video->play();
    const float stop = *episode->getPausePoint(press.index);
    video->pauseVideo();
    episode->setLastPauseTime(stop);
    episode->onPauseOrResumeVideo(true, stop, true);
}

void SerialetNavigation::reactivateItems() {
    scheduleOnce("reactivateItems", 1, [this](float) {
        if (getActive()) setItemsActive(true);
    });
}

} // namespace pagemoor
