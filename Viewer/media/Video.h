#pragma once

#include "DTO/media/DTOVideo.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/item/Curtain.h"
#include "Viewer/media/VideoController.h"
#include "Viewer/popup/IPopupItem.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

class SerialetItem;

/// A fade of a video's sound. It ends with the video that it began with.
struct FadeToVideoSound {
    std::int64_t video = 0; ///< its number; none while nothing fades
    float target = 1, step = 0;
    std::string id;
};

/// A video on a page. The device plays it outside of the app's picture, and this item keeps it at its place,
/// wherever it and the page's camera move. Orders go to the video that is loaded, also when another item has
/// loaded it since; without one they do nothing.
class Video : public PageItem, public IPopupItem, public PMEventListener {
public:
    Video(Page& page, Ptr<DTOVideo> dto);
    ~Video() override;

    /// What the camera took, in place of the film that the book names.
    void setRecording(std::string path) { recording = std::move(path); }

    // --- Playing. It begins behind the page, where that is transparent, or in front of it.
    void startVideo(float seconds = 0) { load(false, seconds, false); }
    void startVideoFront(float seconds = 0) { load(true, seconds, false); }
    void startVideoAndPauseOnFirstFrame(bool inFront, float seconds = 0) { load(inFront, seconds, true); }
    /// After its end it begins anew. At a stop of its episode, that moves on with it.
    void play();
    void pauseVideo();
    void pauseOrResume();
    void resumeVideo();
    /// The end of an episode's video is the end of its page.
    void stop();
    /// Of two that hold the video up each must let it go. One that was paused by its reader stays so.
    enum Holder { ByPage = 1, ByApp = 2 };
    void hold(Holder holder);
    void letGo(Holder holder);
    void pause() override;
    void resume() override;
    void onApplicationDidEnterBackground() override { hold(ByApp); }
    void onApplicationDidEnterForeground() override { letGo(ByApp); }

    /// This one is loaded, and no other since.
    bool isCurrent() const;
    bool isPlaying() const;
    /// It came to its end, and nobody has sent it on since.
    bool isOver() const { return over; }
    /// Seconds.
    float getVideoDuration() const;
    float getVideoCurrentTime() const;
    void setVideoCurrentTime(float seconds, bool hold);
    /// What happens at the end; at first the action that the description names.
    void setPlayerPlaybackDidFinish(std::function<void()> callback) { didFinish = std::move(callback); }
    void callbackPlayerPlaybackDidFinish();

    // --- Looks
    bool isOnScreen() const override;
    void setFullScreen(bool full);
    bool isFullScreen() const;
    /// What the device shows in place of the video while it is paused: RGBA rows.
    void showVideoScreenshot(int width, int height, std::vector<std::uint8_t> pixels);
    void hideVideoScreenshot();

    // --- Sound, from 0 to 1
    float getVolume() const;
    void setVolume(float volume);
    /// A fade that runs under the same id goes on instead.
    void prepareToExecuteFadeToVideoSound(float target, float duration, const std::string& fadeId);

    /// Null for a video outside of episodes.
    SerialetItem* getSerialetOwner() const;

    /// GIVEN: it follows no other item, and does not fall.
    void update(float) override {}
    void onToggleFullScreen(bool full) override;
    void onPopupClose() override { VideoController::release(*this); }

private:
    void begin() override;
    /// For all ways to let it go on.
    void goOn();
    void load(bool inFront, float seconds, bool hold);
    void updateVideo();
    /// On the screen, the vertical part first.
    Point getCentre() const;
    void executeFadeToVideoSound();

    std::function<void()> didFinish;
    FadeToVideoSound fade;
    Ptr<engine::Sprite> stillImage;
    Curtain curtain;
    std::string recording;
    int holders = 0;
    bool over = false;
};

/// A video, or the one in a window; null for other items.
Video* findVideoOf(PageItem& item);

} // namespace pagemoor
