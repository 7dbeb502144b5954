#pragma once

#include "DTO/media/DTOVideo.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/item/ContainerMute.h"
#include "Viewer/media/VideoController.h"
#include "Viewer/popup/IPopupItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

class SerialetItem;

/// A running change of the volume of a video. The fade ends when another video is loaded.
struct FadeToVideoSound {
    /// The id of the fading video (`VideoController::getVideoId`), or 0 if there is no fade.
    std::int64_t videoId = 0;
    float targetVolume = 1, volumeStep = 0;
    std::string actionId;
};

/// A video on a page. The device draws the video behind or in front of the image that the app draws. This
/// item reports its position to the device in every frame, because the item and the camera of the page can
/// move.
///
/// Only one video can be loaded at a time. The playback functions control the loaded video, even if another
/// item has loaded it. If no video is loaded, they have no effect.
class Video : public PageItem, public IPopupItem, public PMEventListener {
public:
    Video(Page& page, Ptr<DTOVideo> record);
    ~Video() override;

    /// Makes the item play a recording of the reader instead of the file that the book names.
    void setRecordedVideoPath(std::string path) { recordedVideoPath = std::move(path); }

    // --- Playing. A video behind the page is visible only where the page is transparent.
    void startVideo(float seconds = 0) { load(false, seconds, false); }
    void startVideoFront(float seconds = 0) { load(true, seconds, false); }
    void startVideoAndPauseOnFirstFrame(bool inFront, float seconds = 0) { load(inFront, seconds, true); }
    /// Starts or continues the loaded video. A video that has ended starts again. If this item belongs to an
    /// episode that waits at a pause point, the episode continues.
    void play();
    void pauseVideo();
    void pauseOrResume();
    void resumeVideo(); ///< the same as `play`; only used by the action "Resume Serialet"
    /// Closes the loaded video. If this item belongs to an episode, the book then goes to the next page.
    void stop();
    /// The reasons for an automatic pause. The video continues when no reason is left. A video that the
    /// reader has paused stays paused.
    enum PauseReason { PageIsPaused = 1, AppIsInBackground = 2 };
    void addPauseReason(PauseReason reason);
    void removePauseReason(PauseReason reason);
    void pause() override;
    void resume() override;
    void onApplicationDidEnterBackground() override { addPauseReason(AppIsInBackground); }
    void onApplicationDidEnterForeground() override { removePauseReason(AppIsInBackground); }

    /// Returns whether the loaded video belongs to this item.
    bool isLoaded() const;
    bool isPlaying() const;
    /// Returns whether the video has ended. The result is false again after the video was restarted or moved
    /// to another time.
    bool hasEnded() const { return ended; }
    /// Returns the duration in seconds, or 0 if no video is loaded.
    float getVideoDuration() const;
    float getVideoCurrentTime() const;
    /// Moves the loaded video to another time. With `paused`, the video pauses there.
    void setVideoCurrentTime(float seconds, bool paused);
    /// Sets the function that is called when the video ends. By default it runs the action of "Action On
    /// Finish Video".
    void setPlayerPlaybackDidFinish(std::function<void()> callback) { finishCallback = std::move(callback); }
    /// Called when the device reports the end of the video.
    void callbackPlayerPlaybackDidFinish();

    // --- Appearance
    bool isOnScreen() const override;
    void setFullScreen(bool full);
    bool isFullScreen() const;
    /// Shows a still image while the video is paused. The device sends the image as rows of RGBA pixels.
    void showVideoScreenshot(int width, int height, std::vector<std::uint8_t> pixels);
    void hideVideoScreenshot();

    // --- Sound. Volumes are between 0 and 1.
    /// Returns -1 if no video is loaded.
    float getVolume() const;
    void setVolume(float volume);
    /// Changes the volume to `target` within `duration` seconds. If a fade with the same `actionId` is
    /// already running, this call has no effect.
    void prepareToExecuteFadeToVideoSound(float target, float duration, const std::string& actionId);

    /// Returns the episode that the video belongs to, or null.
    SerialetItem* getSerialetOwner() const;

    /// Does nothing. In the base class, this function lets an item fall or follow another item.
    /// Compatibility: in existing books, the video would then move to a wrong position.
    void update(float) override {}
    void onToggleFullScreen(bool full) override;
    void onPopupClose() override { VideoController::release(*this); }

private:
    void onEnterRunningBook() override;
    /// Must be called before the device continues the video. Clears the reasons for a pause. If the video
    /// belongs to an episode that waits at a pause point, the episode continues.
    void prepareToContinue();
    void load(bool inFront, float seconds, bool paused);
    void updateVideo();
    /// Returns the centre of the video on the screen. As in book files, `x` is the vertical coordinate and
    /// `y` the horizontal one.
    Point getScreenCentre() const;
    void executeFadeToVideoSound();

    std::function<void()> finishCallback;
    FadeToVideoSound soundFade;
    Ptr<engine::Sprite> stillImage;
    ContainerMute containerMute; ///< detects when the popup or tool bar around the video closes
    std::string recordedVideoPath;
    int pauseReasons = 0; ///< a combination of `PauseReason` values
    bool ended = false;
};

/// Returns `item` itself if it is a video, or the video inside it if it is a video window. Otherwise returns
/// null.
Video* findVideoIn(PageItem& item);

} // namespace pagemoor
