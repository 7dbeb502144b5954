#include "Viewer/action/Videos.h"

#include "Viewer/media/SerialetItem.h"

namespace pagemoor {

Ptr<engine::Action> ActionStartMovie::combineWithSoundAndTiming(Ptr<engine::Action> baseAction) {
    if (auto* target = getTarget()) ContainerMute::unmute(*target);
    return ActionCall::combineWithSoundAndTiming(std::move(baseAction));
}

void ActionStartMovie::callback(PageItem& target) {
    if (ContainerMute::isMuted(target)) return;
    // the record contains milliseconds
    const float start = getRecord().getStartTime() / 1000;
    if (auto* window = dynamic_cast<VideoContainer*>(&target)) {
        window->open(getRecord().getCameraFront(), start);
        Video* video = window->getVideo();
        if (auto* episode = video ? video->getSerialetOwner() : nullptr) episode->onVideoTimeChanged(start);
    } else if (auto* video = dynamic_cast<Video*>(&target)) {
        if (getRecord().getCameraFront())
            video->startVideoFront(start);
        else
            video->startVideo(start);
    } else {
        reportUnsuitableTarget(target);
    }
}

void ActionStopVideo::callback(PageItem& target) {
    if (auto* window = dynamic_cast<VideoContainer*>(&target))
        window->close();
    else if (auto* video = dynamic_cast<Video*>(&target))
        video->stop();
    else
        reportUnsuitableTarget(target);
}

void ActionVideoGoToTime::callback(Video& video) {
    const float seconds = getRecord().getTimeInSeconds();
    if (auto* episode = video.getSerialetOwner()) episode->onVideoTimeChanged(seconds, true);
    video.pauseVideo();
    video.setVideoCurrentTime(seconds, false);
    video.play();
}

void ActionFadeToVideoSound::callback(Video& video) {
    video.prepareToExecuteFadeToVideoSound(getRecord().getFadeTo(), getRecord().getDuration(), getActionId());
}

} // namespace pagemoor
