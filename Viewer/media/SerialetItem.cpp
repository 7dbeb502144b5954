#include "Viewer/media/SerialetItem.h"

#include "Viewer/book/Page.h"
#include "Viewer/item/ActionDelegate.h"
#include "utility/Log.h"

#include <cmath>

namespace pagemoor {

using kiv::util::log::Log;

namespace {

/// The tolerance in seconds when playback times are compared, because a frame rarely falls exactly on a given
/// time.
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
    if (getNumberOfBlocks() > int(pausePoints.size()))
        Log::WriteError("\"Time In Seconds\" has " + std::to_string(pausePoints.size()) + " times for " +
                        std::to_string(getNumberOfBlocks()) +
                        " blocks, and the film never stops for the rest");
}

int SerialetItem::getNumberOfBlocks() const { return int(getDTOAs<DTOSerialetItem>()->getBlocks().size()); }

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

int SerialetItem::getBlockIndexBasedOnVideoStartTime(float seconds) const {
    const auto next = std::ranges::find_if(pausePoints, [&](float p) { return seconds < p; });
    return next == pausePoints.end() ? -1 : int(next - pausePoints.begin());
}

void SerialetItem::goToNextBlock() {
    if (takeNextBlock()) prepareNextBlock();
}

// --- Loading and releasing the video

void SerialetItem::onEnter() {
    PageItemBlock::onEnter();
    followStage();
}

/// Called in every frame. Starts the video when the popup around the episode opens. When the popup closes,
/// moves the video back to its last pause point and releases it.
void SerialetItem::followStage() {
    const bool opened = !isPutAway();
    if (std::exchange(hasAudience, opened) == opened || !getVideo()) return;
    if (opened) return place == Place::None ? openCover() : takeBackVideo();
    if (place == Place::None) return;
    putAside();
    place = Place::Away;
    VideoController::release(*getVideo());
}

void SerialetItem::openCover() {
    if (!isCoverBlock(0)) return;
    getVideo()->startVideoAndPauseOnFirstFrame(false);
    place = Place::Here;
    rest(0);
}

/// Updates `videoState`. Returns whether the video of this episode is loaded. The pause points must be
/// ignored while another video is loaded.
bool SerialetItem::hasVideo() {
    const auto* loaded = VideoController::current();
    if (getVideo()->isCurrent()) {
        place = Place::Here;
    } else if (!loaded) {
        place == Place::Here ? void(place = Place::None) : takeBackVideo();
    } else if (place == Place::Here || place == Place::Covered) {
        place = loaded->getVideo().getSerialetOwner() ? Place::Away : Place::Covered;
        if (place == Place::Away) putAside();
    }
    return place == Place::Here;
}

void SerialetItem::takeBackVideo() {
    const bool isHere = getVideo()->isCurrent();
    if (!isHere && place == Place::None) return; // the video was never started
    place = Place::Here;
    if (isHere) return;
    rests ? getVideo()->startVideoAndPauseOnFirstFrame(false, lastTime) : getVideo()->startVideo(lastTime);
}

/// Moves the video back to its last pause point, because the block there contains the items that continue the
/// video.
void SerialetItem::putAside() {
    const auto ahead = std::ranges::upper_bound(pausePoints, passed);
    if (rests || ahead == pausePoints.begin()) return;
    waitForStop(int(ahead - pausePoints.begin()) - 1);
    rest(lastTime = *std::prev(ahead));
}

// --- Pause points

void SerialetItem::runFrom(float seconds) {
    leaveStop(seconds);
    waitForStop(getBlockIndexBasedOnVideoStartTime(seconds));
}

void SerialetItem::leaveStop(float goesTo) {
    takeBackVideo();
    showHideCurrentBlock(false);
    rests = announced = leftStop = endIsTold = false;
    event.reset();
    passed = goesTo;
}

/// Prepares the block of a pause point, and keeps it hidden. If the block was visible before, it is created
/// again, so that it starts in its original state.
void SerialetItem::waitForStop(int index) {
    const bool isReady = index == getCurrentBlockIndex() && !wasShown;
    if (index < 0 || index >= getNumberOfBlocks() || isReady) return;
    wasShown = false;
    if (index == getCurrentBlockIndex() + 1 && takeNextBlock())
        prepareNextBlock();
    else
        goToBlock(index, true);
}

void SerialetItem::goToStop(int index, float secondsBefore) {
    const auto stop = getPausePoint(index);
    if (!stop || !getVideo()) return;
    const bool isCover = isCoverBlock(index), runsThere = !isCover && secondsBefore > 0;
    const float time = isCover ? *stop : *stop - secondsBefore;
    runsThere ? runFrom(time) : leaveStop(*stop);
    getVideo()->pauseVideo();
    getVideo()->setVideoCurrentTime(time, true);
    if (runsThere) return getVideo()->play();
    waitForStop(index);
    if (isCover) return rest(*stop);
    if (!actions.contains(*stop))
        Log::WriteError("The film passes this stop, which has no action in \"Events Id\". With \"Time Before "
                        "Block\" above 0 it comes to it");
    onPauseOrResumeVideo(true, *stop, true);
}

void SerialetItem::onPauseOrResumeVideo(bool paused, float time, bool resumeIfNoAction) {
    if (!paused) return goOn();
    rest(time);
    const auto found = actions.find(time);
    event = {found == actions.end() ? "" : found->second, resumeIfNoAction};
    runEvent();
}

void SerialetItem::goOn() {
    takeBackVideo();
    if (getVideo()->isOver()) return runFrom(0);
    if (!rests) return;
    runFrom(std::max(passed, getVideo()->getVideoCurrentTime()));
    leftStop = true;
}

void SerialetItem::rest(float stop) {
    rests = wasShown = true;
    passed = stop;
    showHideCurrentBlock(true);
}

void SerialetItem::runEvent() {
    if (!event || isJumping()) return;
    const auto [actionId, resumeIfNoAction] = *std::exchange(event, std::nullopt);
    if (resumeIfNoAction && !findAction(actionId))
        getVideo()->play();
    else
        runActionById(actionId);
}

void SerialetItem::update(float dt) {
    PageItemBlock::update(dt);
    followStage();
    const auto& description = *getDTOAs<DTOSerialetItem>();
    if (rests && passed == 0) runOnce(announced, description.getActionIdBeforeStartPageEvent());
    if (!getVideo() || !hasAudience || !hasVideo()) return;
    const float before = std::exchange(lastTime, getVideo()->getVideoCurrentTime());
    const float duration = getVideo()->getVideoDuration();
    if (getVideo()->isOver() || (duration > 0 && std::abs(duration - lastTime) < near))
        runOnce(endIsTold, description.getActionOnVideoFinish());
    runEvent();
    if (getVideo()->isPlaying()) watchStops(before);
}

/// Runs an action, unless `done` is set. If the target of the action is busy, `done` stays false, and the
/// next frame tries again.
void SerialetItem::runOnce(bool& done, const std::string& actionId) {
    if (!done && !actionId.empty()) done = getActionDelegate().runActionById(actionId);
}

void SerialetItem::watchStops(float before) {
    const auto& description = *getDTOAs<DTOSerialetItem>();
    if (leftStop && lastTime - passed >= timeAfter) {
        leftStop = false;
        runActionById(description.getActionIdAfterStartPageEvent());
    }
    // After a jump the device may still report the old playback time. A pause point between the old and the
    // new time must not count.
    const auto next = std::ranges::find_if(pausePoints, [&](float point) {
        return point > passed && (before <= point || lastTime - point < near);
    });
    if (next == pausePoints.end()) return;
    if (*next - lastTime <= timeBefore) runOnce(announced, description.getActionIdBeforeStartPageEvent());
    if (lastTime <= *next) return;
    Log::WriteInfo("delta video/parada: " + std::to_string(lastTime - *next));
    getVideo()->pauseVideo();
    waitForStop(int(next - pausePoints.begin()));
    onPauseOrResumeVideo(true, *next, false);
}

} // namespace pagemoor
