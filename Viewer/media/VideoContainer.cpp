#include "Viewer/media/VideoContainer.h"

#include <cmath>

namespace pagemoor {

VideoContainer::VideoContainer(Page& page, Ptr<DTOVideoContainer> record) : PageItemContainer(page, record) {
    if (!record->getVideo()) return;
    video = make<Video>(getPage(), record->getVideo());
    addItem(video);
}

Point VideoContainer::getOpenPosition() const {
    auto record = getDTOAs<DTOVideoContainer>();
    return convertToCurrentPosition({float(record->getMoveToX()), float(record->getMoveToY())});
}

void VideoContainer::MoveVideoWindow(float duration, Point position) {
    if (!getDTOAs<DTOVideoContainer>()->getEnableMoveTo()) return;
    if (moveAction) stopAction(moveAction.get()); // the window may still be moving in the other direction
    // A relative movement continues correctly if the container around the window is scrolled meanwhile.
    moveAction = runUnstoppableAction(engine::moveBy(duration, position - getPosition()));
}

void VideoContainer::open(bool inFront, float seconds) {
    state = State::Opening;
    secondsUntilClosing = -1;
    if (video) {
        if (inFront)
            video->startVideoFront(seconds);
        else
            video->startVideo(seconds);
    }
    MoveVideoWindow(getDTOAs<DTOVideoContainer>()->getTime(), getOpenPosition());
}

void VideoContainer::close() {
    secondsUntilClosing = -1;
    if (video && video->isLoaded() && video->isFullScreen()) video->setFullScreen(false);
    state = State::Closing;
    MoveVideoWindow(getDTOAs<DTOVideoContainer>()->getTime(), getOriginalPosition());
}

void VideoContainer::MaximizeOrMinimize() {
    if (video) video->setFullScreen(!video->isFullScreen());
}

void VideoContainer::update(float dt) {
    PageItemContainer::update(dt);
    if (!video) return;
    countingTimeToCloseLogic(dt);
    if (getDTOAs<DTOVideoContainer>()->getTrackVideoTime()) trackVideo();
    constexpr float rounding = 0.01f; // the position is the sum of several offsets, and therefore not exact
    auto isAt = [this](Point place) { return getPosition().distance(place) < rounding; };
    if (state == State::Closing && isAt(getOriginalPosition())) {
        state = State::Closed;
        // `stop` closes the loaded video, even if this video belongs to another item. Therefore `stop` is
        // only called if the video of this window is loaded. For an episode, `stop` is always called, because
        // it also shows the next page.
        if (video->isLoaded() || video->getSerialetOwner()) video->stop();
    } else if (state == State::Opening && isAt(getOpenPosition())) {
        state = State::Open;
        if (!video->hasEnded()) video->play();
    }
}

void VideoContainer::countingTimeToCloseLogic(float dt) {
    if (secondsUntilClosing < 0) return;
    if (dt < secondsUntilClosing)
        secondsUntilClosing -= dt;
    else
        close();
}

void VideoContainer::trackVideo() {
    const bool isOpen = state == State::Opening || state == State::Open;
    if (isOpen && video->isLoaded()) {
        closeNearVideoEnd();
    } else if (isOpen && VideoController::current() && !video->getSerialetOwner()) {
        close(); // another video has replaced the video of this window
    } else if (state == State::Closed && video->isLoaded() && video->hasEnded() && secondsUntilClosing < 0) {
        // The video was started without its window, for example by the cover of an episode. The delay lets
        // "Action On Finish Video" run before the window closes, because this action may open another page.
        secondsUntilClosing = 0.1f;
    }
}

/// Closes the window shortly before the video ends. If the video does not reach this moment, for example
/// because it is paused, the window closes after four times the duration of the video.
void VideoContainer::closeNearVideoEnd() {
    constexpr float nearEnd = 0.2f, aMoment = 0.02f;
    const float duration = video->getVideoDuration();
    if (duration <= 0) return;
    if (secondsUntilClosing < 0) secondsUntilClosing = 4 * duration;
    if (std::abs(video->getVideoCurrentTime() - duration) > nearEnd) return;
    secondsUntilClosing = std::min(secondsUntilClosing, aMoment);
}

} // namespace pagemoor
