#pragma once

#include "DTO/action/DTOActionFadeToVideoSound.h"
#include "DTO/action/DTOActionMaximizeMinimizeVideo.h"
#include "DTO/action/DTOActionPauseVideo.h"
#include "DTO/action/DTOActionResumeSerialet.h"
#include "DTO/action/DTOActionResumeVideo.h"
#include "DTO/action/DTOActionStartMovie.h"
#include "DTO/action/DTOActionStopVideo.h"
#include "DTO/action/DTOActionToggleVideo.h"
#include "DTO/action/DTOActionVideoGoToTime.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/media/Video.h"

/// Actions for videos. The target is a video, or the window that contains it.
namespace pagemoor {

template <class Dto>
struct ActionOnVideo : ActionCall<Dto> {
    using ActionCall<Dto>::ActionCall;
    void callback(PageItem& target) override {
        if (Video* video = findVideoIn(target))
            callback(*video);
        else
            this->reportUnsuitableTarget(target);
    }
    virtual void callback(Video& video) = 0;
};

struct ActionStartMovie : ActionCall<DTOActionStartMovie> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> combineWithSoundAndTiming(Ptr<engine::Action> baseAction) override;
    void callback(PageItem& target) override;
};

struct ActionStopVideo : ActionCall<DTOActionStopVideo> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionPauseVideo : ActionOnVideo<DTOActionPauseVideo> {
    using ActionOnVideo::ActionOnVideo;
    void callback(Video& video) override { video.pauseVideo(); }
};

struct ActionResumeVideo : ActionOnVideo<DTOActionResumeVideo> {
    using ActionOnVideo::ActionOnVideo;
    void callback(Video& video) override { video.play(); }
};

/// Continues the video of an episode ("Serialet Item"). The effect is the same as that of
/// `ActionResumeVideo`.
struct ActionResumeSerialet : ActionOnVideo<DTOActionResumeSerialet> {
    using ActionOnVideo::ActionOnVideo;
    void callback(Video& video) override { video.resumeVideo(); }
};

struct ActionToggleVideo : ActionOnVideo<DTOActionToggleVideo> {
    using ActionOnVideo::ActionOnVideo;
    void callback(Video& video) override { video.pauseOrResume(); }
};

struct ActionVideoGoToTime : ActionOnVideo<DTOActionVideoGoToTime> {
    using ActionOnVideo::ActionOnVideo;
    void callback(Video& video) override;
};

struct ActionMaximizeMinimizeVideo : ActionOnVideo<DTOActionMaximizeMinimizeVideo> {
    using ActionOnVideo::ActionOnVideo;
    void callback(Video& video) override { video.setFullScreen(!video.isFullScreen()); }
};

struct ActionFadeToVideoSound : ActionOnVideo<DTOActionFadeToVideoSound> {
    using ActionOnVideo::ActionOnVideo;
    Ptr<engine::Action> getBaseAction() override { return createCallWithDuration(getRecord().getDuration()); }
    void callback(Video& video) override;
};

} // namespace pagemoor
