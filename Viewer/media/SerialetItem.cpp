#include "Viewer/media/SerialetItem.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/Action.h"
#include "utility/Log.h"

#include <cmath>

namespace pagemoor {

using kiv::util::log::Log;

namespace {

/// A frame rarely meets a time exactly.
constexpr float near = 0.5f;

float orASecond(float time) { return time == 0 ? 1 : time; }

} // namespace

SerialetItem::SerialetItem(Page& page, Ptr<DTOSerialetItem> description)
    : PageItemBlock(page, description), pausePoints(description->getTimeInSeconds()),
      timeBefore(orASecond(description->getTimeBeforeStartPageEvent())),
      timeAfter(orASecond(description->getTimeAfterStartPageEvent())) {
    if (description->getVideoContainer()) {
        window = make<VideoContainer>(getPage(), description->getVideoContainer());
        addChild(window, window->getDepth());
    }
    showHideCurrentBlock(false);
    const auto& ids = description->getEventsId();
    for (std::size_t i = 0; i < std::min(ids.size(), pausePoints.size()); ++i)
        actions[pausePoints[i]] = ids[i];
}

int SerialetItem::getNumberOfBlocks() const { return int(getDTOAs<DTOSerialetItem>()->getItems().size()); }

std::optional<float> SerialetItem::getPausePoint(int index) const {
    if (index < 0 || index >= int(pausePoints.size())) return {};
    return pausePoints[std::size_t(index)];
}

bool SerialetItem::isCoverBlock(int index) const { return getPausePoint(index) == 0; }

std::vector<PageItem*> SerialetItem::getOrderedItems() {
    auto ordered = PageItemBlock::getOrderedItems();
    ordered.push_back(window.get());
    return ordered;
}

// --- With the video

void SerialetItem::onEnterTransitionDidFinish() {
    PageItemBlock::onEnterTransitionDidFinish();
    if (!getVideo() || !isCoverBlock(0)) return;
    lastPauseTime = 0;
    rests = true;
    getVideo()->startVideoAndPauseOnFirstFrame(false);
    showHideCurrentBlock(true);
}

void SerialetItem::update(float dt) {
    PageItemBlock::update(dt);
    if (!getVideo()) return;
    if (waitsForOtherVideo()) return;
    lastTime = getVideo()->getVideoCurrentTime();
    const float duration = getVideo()->getVideoDuration();
    if (duration > 0 && std::abs(duration - lastTime) < near)
        runActionById(getDTOAs<DTOSerialetItem>()->getActionOnVideoFinish());
    executePauseWithInterval();
}

/// A film that was opened meanwhile has nothing to do with these stops. It may be closed again.
bool SerialetItem::waitsForOtherVideo() {
    auto* loaded = VideoController::current();
    if (loaded && !getVideo()->isCurrent()) {
        displaced |= lastTime > 0 || rests;
        auto* other = dynamic_cast<VideoContainer*>(loaded->getVideo().getParent());
        if (!other || !other->isClosed()) return true;
    }
    takeBackVideo();
    return false;
}

void SerialetItem::takeBackVideo() {
    if (!std::exchange(displaced, false)) return;
    rests ? getVideo()->startVideoAndPauseOnFirstFrame(false, lastTime) : getVideo()->startVideo(lastTime);
}

void SerialetItem::executePauseWithInterval() {
    Video& video = *getVideo();
    const float time = video.getVideoCurrentTime();
    if (!video.isPlaying()) {
        if (time == 0) runActionBeforeStartPageEvent(0);
        return;
    }
    if (pausePoints.empty()) return;
    runActionAfterStartPageEvent(std::abs(time - lastPauseTime));
    const auto next = std::ranges::find_if(pausePoints, [&](float point) {
        return time - point <= near && point != lastPauseTime && point != 0;
    });
    if (next == pausePoints.end()) return;
    const float beyond = time - *next;
    runActionBeforeStartPageEvent(std::abs(beyond));
    if (beyond <= 0 || beyond >= near) return;
    Log::WriteInfo("delta video/parada: " + std::to_string(beyond));
    lastPauseTime = *next;
    video.pauseVideo();
    onPauseOrResumeVideo(true, *next, false);
}

void SerialetItem::runActionBeforeStartPageEvent(float distance) {
    const std::string& action = getDTOAs<DTOSerialetItem>()->getActionIdBeforeStartPageEvent();
    if (action.empty()) return;
    if (distance <= timeBefore && !eventIsDue) {
        eventIsDue = true;
        runActionById(action);
    }
    if (distance < near) eventIsDue = false;
}

void SerialetItem::runActionAfterStartPageEvent(float distance) {
    const std::string& action = getDTOAs<DTOSerialetItem>()->getActionIdAfterStartPageEvent();
    if (action.empty()) return;
    if (distance < timeAfter && !eventIsDue) {
        eventIsDue = true;
    } else if (distance >= timeAfter && distance < timeAfter + near && eventIsDue) {
        eventIsDue = false;
        runActionById(action);
    }
}

// --- From block to block

void SerialetItem::onPauseOrResumeVideo(bool paused, float time, bool resumeIfNoAction) {
    rests = paused;
    if (!paused) {
        showHideCurrentBlock(false);
        return goToNextBlock();
    }
    showHideCurrentBlock(true);
    const auto event = actions.find(time);
    const std::string id = event == actions.end() ? "" : event->second;
    if (resumeIfNoAction && !findAction(id)) {
        rests = false;
        if (getVideo()) getVideo()->play();
    } else {
        runActionById(id);
    }
}

void SerialetItem::goToNextBlock() {
    if (takeNextBlock()) prepareNextBlock();
}

void SerialetItem::jumpToBlock(int index, bool hide) {
    if (index - 1 == getCurrentBlockIndex() && takeNextBlock())
        prepareNextBlock();
    else
        goToBlock(index, hide);
}

int SerialetItem::getBlockIndexBasedOnVideoStartTime(float seconds) const {
    const auto next = std::ranges::find_if(pausePoints, [&](float p) { return seconds < p; });
    return next == pausePoints.end() ? -1 : int(next - pausePoints.begin());
}

void SerialetItem::setCurrentBlockBasedOnVideoStartTime(float seconds, bool force) {
    const int index = getBlockIndexBasedOnVideoStartTime(seconds);
    if (index > 0 || (index == 0 && force)) goToBlock(index, true);
}

} // namespace pagemoor
