#include "Viewer/media/Video.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/util/BookFolder.h"
#include "Viewer/book/Page.h"
#include "Viewer/media/SerialetItem.h"
#include "Viewer/media/VideoContainer.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/screen/PMWindowHelper.h"
#include "engine/picture/Texture.h"
#include "platform/android/jni/CameraJni.h"
#include "utility/Log.h"

#include <cmath>

namespace pagemoor {

using kiv::util::log::Log;

namespace {
constexpr float fadeInterval = 0.1f;

bool isAnyVideoLoaded() { return VideoController::current(); }

/// Returns the scale of the popup that contains the video. The scale changes while the popup opens.
float getPopupScale(const Video& video) {
    const auto* popup = video.findParent<PMPopup>();
    return popup ? popup->getScale() : 1;
}
} // namespace

Video::Video(Page& page, Ptr<DTOVideo> record) : PageItem(page, record) {
    finishCallback = [this, action = record->getActionOnFinishVideo()] { forceRunActionById(action); };
}

Video::~Video() { VideoController::release(*this); }

void Video::onEnterRunningBook() {
    schedule("updateVideo", 0, [this](float) { updateVideo(); });
}

// --- Playing

void Video::load(bool inFront, float seconds, bool paused) {
    if (isPlaybackDisabled()) return;
    const ErrorContext place(*record);
    auto record = getDTOAs<DTOVideo>();
    pauseReasons = 0;
    ended = false;
    containerMute.onPlaybackBegan();
    std::string file = recordedVideoPath;
    if (file.empty()) {
        // If the path leads out of the book, `resolveBookPath` returns an empty text, and no video is played.
        // The stored path is needed only if the file name encodes accents in another way. All other paths are
        // passed on unchanged, because the device resolves them itself.
        const std::string& named = record->getFilePath();
        file = resolveBookPath(named);
        if (file.ends_with(named)) file = named;
    }
    VideoController::load(
        std::make_unique<VideoController>(*this, file, record->getDimension(), record->getDefaltScale()));
    updateVideo();
    auto& controller = *VideoController::current();
    if (inFront)
        controller.showFrontCurrentView(seconds, paused);
    else
        controller.showBehindCurrentView(seconds, paused);
}

void Video::prepareToContinue() {
    pauseReasons = 0;
    if (auto* episode = getSerialetOwner()) episode->onPauseOrResumeVideo(false, -1, false);
    ended = false;
}

void Video::play() {
    prepareToContinue();
    if (isAnyVideoLoaded()) playVideoJni();
}

void Video::pauseVideo() {
    pauseReasons = 0;
    if (isAnyVideoLoaded()) pauseVideoJni();
}

void Video::pauseOrResume() {
    const bool playing = isPlaying();
    if (playing)
        pauseReasons = 0;
    else
        prepareToContinue();
    if (isAnyVideoLoaded()) pauseOrResumeVideoJni(playing);
}

void Video::resumeVideo() {
    prepareToContinue();
    if (isAnyVideoLoaded()) resumeVideoJni();
}

void Video::stop() {
    if (auto* loaded = VideoController::current()) VideoController::release(loaded->getVideo());
    if (getSerialetOwner()) getBook().goToNextPage();
}

void Video::addPauseReason(PauseReason reason) {
    if (!pauseReasons) {
        if (!isPlaying() || !isLoaded()) return;
        pauseVideoJni();
    }
    pauseReasons |= reason;
}

void Video::removePauseReason(PauseReason reason) {
    if (!(pauseReasons & reason)) return;
    pauseReasons &= ~reason;
    if (!pauseReasons && isLoaded()) play();
}

void Video::pause() {
    PageItem::pause();
    addPauseReason(PageIsPaused);
}

void Video::resume() {
    PageItem::resume();
    removePauseReason(PageIsPaused);
}

bool Video::isLoaded() const { return isAnyVideoLoaded() && &VideoController::current()->getVideo() == this; }
bool Video::isPlaying() const { return isAnyVideoLoaded() && isPlayingVideoJni(); }
float Video::getVideoDuration() const { return isAnyVideoLoaded() ? getVideoDurationJni() : 0; }
float Video::getVideoCurrentTime() const { return isAnyVideoLoaded() ? getVideoCurrentTimeJni() : 0; }

void Video::setVideoCurrentTime(float seconds, bool paused) {
    ended = false;
    if (isAnyVideoLoaded()) setVideoCurrentTimeJni(seconds, paused);
}

void Video::callbackPlayerPlaybackDidFinish() {
    if (std::exchange(ended, true)) return; // the device may report the end more than once
    // Calls a copy, because the callback may replace `finishCallback` or delete this item.
    if (auto callback = finishCallback) callback();
}

SerialetItem* Video::getSerialetOwner() const {
    auto* window = dynamic_cast<VideoContainer*>(getParent());
    return window ? dynamic_cast<SerialetItem*>(window->getParent()) : nullptr;
}

// --- Appearance

void Video::updateVideo() {
    if (!isLoaded()) return;
    if (containerMute.hasContainerJustClosed(*this)) return VideoController::release(*this);
    VideoController::current()->setVideoCenterPoint(getScreenCentre(),
                                                    getCameraAndZoomCompensation() * getPopupScale(*this));
}

Point Video::getScreenCentre() const {
    const Point centre = getDTOAs<DTOVideo>()->getCenterPoint(); // the vertical coordinate is stored first
    // The page and a popup scale the "Center Point". Groups and windows around the video do not.
    const Node& layer = getPage().getItemContainer(*this);
    const Point item = layer.convertToNodeSpace(convertToWorldSpace(getPosition()));
    const Point place = layer.convertToWorldSpace(item + Point{centre.y, centre.x} * getPopupScale(*this));
    return {std::trunc(place.y), std::trunc(place.x)};
}

bool Video::isOnScreen() const {
    const Point centre = getScreenCentre(), size = getDTOAs<DTOVideo>()->getDimension();
    const Rect window{centre.y - size.y / 2, centre.x - size.x / 2, size.y, size.x};
    return !PMWindowHelper::sharedInstance().getVisibleRect().intersection(window).size.isEmpty();
}

void Video::setFullScreen(bool full) {
    auto* controller = VideoController::current();
    if (!controller) return;
    if (full)
        controller->maximizeVideo();
    else
        controller->minimizeVideo();
}

bool Video::isFullScreen() const {
    return isAnyVideoLoaded() && VideoController::current()->isVideoMaximized();
}

void Video::onToggleFullScreen(bool full) {
    if (!full) VideoController::release(*this);
}

void Video::showVideoScreenshot(int width, int height, std::vector<std::uint8_t> pixels) {
    hideVideoScreenshot();
    auto texture = engine::Texture::fromImage(engine::Image::fromPixels(width, height, std::move(pixels)));
    if (!texture) return;
    stillImage = make<engine::Sprite>(texture);
    stillImage->setPosition(convertToWorldSpace({0, 0}));
    stillImage->setScale(getDTOAs<DTOVideo>()->getDimension().x / float(height));
    getPage().addChildOnTopLayer(stillImage, -1);
}

void Video::hideVideoScreenshot() {
    if (auto old = std::exchange(stillImage, nullptr)) old->removeFromParent();
}

// --- Sound

float Video::getVolume() const { return isAnyVideoLoaded() ? getVolumeJni() : -1; }

void Video::setVolume(float volume) {
    if (isAnyVideoLoaded()) setVolumeJni(volume);
}

void Video::prepareToExecuteFadeToVideoSound(float target, float duration, const std::string& actionId) {
    if (VideoController::find(soundFade.videoId) && soundFade.actionId == actionId) return;
    soundFade = {};
    unschedule("executeFadeToVideoSound");
    const float difference = target - getVolume();
    if (!isAnyVideoLoaded() || difference == 0) return;
    soundFade = {VideoController::current()->getVideoId(), target, difference, actionId};
    if (duration > 0) soundFade.volumeStep = float(double(difference) * fadeInterval / duration);
    schedule("executeFadeToVideoSound", fadeInterval, [this](float) { executeFadeToVideoSound(); });
}

void Video::executeFadeToVideoSound() {
    constexpr float near = 0.1f;
    if (VideoController::find(soundFade.videoId)) {
        const float volume = getVolume();
        // If the volume is less than one step from the target volume, it is set to the target volume.
        // Otherwise the next step would go too far.
        const bool ends =
            std::abs(soundFade.targetVolume - volume) <= std::max(near, std::abs(soundFade.volumeStep)) ||
            volume > 1;
        const float next = ends ? soundFade.targetVolume : volume + soundFade.volumeStep;
        setVolume(next);
        Log::WriteInfo("Volume: " + std::to_string(next) +
                       ", Time: " + std::to_string(getVideoCurrentTime()));
        if (!ends) return;
    }
    soundFade = {};
    unschedule("executeFadeToVideoSound");
}

Video* findVideoIn(PageItem& item) {
    auto* window = dynamic_cast<VideoContainer*>(&item);
    return window ? window->getVideo() : dynamic_cast<Video*>(&item);
}

} // namespace pagemoor
