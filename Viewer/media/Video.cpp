#include "Viewer/media/Video.h"

#include "DTO/book/BookPlace.h"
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

bool isLoaded() { return VideoController::current(); }
} // namespace

Video::Video(Page& page, Ptr<DTOVideo> description) : PageItem(page, description) {
    didFinish = [this, action = description->getActionOnFinishVideo()] { forceRunActionById(action); };
}

Video::~Video() { VideoController::release(*this); }

void Video::begin() {
    schedule("updateVideo", 0, [this](float) { updateVideo(); });
}

// --- Playing

void Video::load(bool inFront, float seconds, bool hold) {
    if (keepsStill()) return;
    const BookPlace place(*dto);
    auto description = getDTOAs<DTOVideo>();
    holders = 0;
    over = false;
    curtain.onBegin();
    // The device resolves paths inside the book itself. `resolveBookPath` returns nothing for a path that
    // leads out of the book. Such a file is not played.
    const std::string& named = description->getFilePath();
    const std::string file = !recording.empty() ? recording : bookPath(named).empty() ? "" : named;
    VideoController::load(std::make_unique<VideoController>(*this, file, description->getDimension(),
                                                            description->getDefaltScale()));
    updateVideo();
    auto& controller = *VideoController::current();
    inFront ? controller.showFrontCurrentView(seconds, hold)
            : controller.showBehindCurrentView(seconds, hold);
}

void Video::goOn() {
    holders = 0;
    if (auto* episode = getSerialetOwner()) episode->onPauseOrResumeVideo(false, -1, false);
    over = false;
}

void Video::play() {
    goOn();
    if (isLoaded()) playVideoJni();
}

void Video::pauseVideo() {
    holders = 0;
    if (isLoaded()) pauseVideoJni();
}

void Video::pauseOrResume() {
    const bool playing = isPlaying();
    playing ? void(holders = 0) : goOn();
    if (isLoaded()) pauseOrResumeVideoJni(playing);
}

void Video::resumeVideo() {
    goOn();
    if (isLoaded()) resumeVideoJni();
}

void Video::stop() {
    if (auto* loaded = VideoController::current()) VideoController::release(loaded->getVideo());
    if (getSerialetOwner()) getBook().goToNextPage();
}

void Video::hold(Holder holder) {
    if (!holders) {
        if (!isPlaying() || !isCurrent()) return;
        pauseVideoJni();
    }
    holders |= holder;
}

void Video::letGo(Holder holder) {
    if (!(holders & holder)) return;
    holders &= ~holder;
    if (!holders && isCurrent()) play();
}

void Video::pause() {
    PageItem::pause();
    hold(ByPage);
}

void Video::resume() {
    PageItem::resume();
    letGo(ByPage);
}

bool Video::isCurrent() const { return isLoaded() && &VideoController::current()->getVideo() == this; }
bool Video::isPlaying() const { return isLoaded() && isPlayingVideoJni(); }
float Video::getVideoDuration() const { return isLoaded() ? getVideoDurationJni() : 0; }
float Video::getVideoCurrentTime() const { return isLoaded() ? getVideoCurrentTimeJni() : 0; }

void Video::setVideoCurrentTime(float seconds, bool hold) {
    over = false;
    if (isLoaded()) setVideoCurrentTimeJni(seconds, hold);
}

void Video::callbackPlayerPlaybackDidFinish() {
    if (std::exchange(over, true)) return; // the device may report the end more than once
    // Calls a copy, because the callback may replace `finishCallback` or delete this item.
    if (auto callback = didFinish) callback();
}

SerialetItem* Video::getSerialetOwner() const {
    auto* window = dynamic_cast<VideoContainer*>(getParent());
    return window ? dynamic_cast<SerialetItem*>(window->getParent()) : nullptr;
}

// --- Appearance

void Video::updateVideo() {
    if (!isCurrent()) return;
    if (curtain.falls(*this)) return VideoController::release(*this);
    const auto* popup = findParent<PMPopup>(); // a popup also scales the video inside it
    const float scale = getCameraAndZoomCompensation() * (popup ? popup->getScale() : 1);
    VideoController::current()->setVideoCenterPoint(getCentre(), scale);
}

Point Video::getCentre() const {
    const Point place = convertToWorldSpace(getPosition());
    const Point centre = getDTOAs<DTOVideo>()->getCenterPoint();
    return {std::trunc(centre.x + place.y), std::trunc(centre.y + place.x)};
}

bool Video::isOnScreen() const {
    const Point centre = getCentre(), size = getDTOAs<DTOVideo>()->getDimension();
    const Rect window{centre.y - size.y / 2, centre.x - size.x / 2, size.y, size.x};
    return !PMWindowHelper::sharedInstance().getVisibleRect().intersection(window).size.isEmpty();
}

void Video::setFullScreen(bool full) {
    if (auto* controller = VideoController::current())
        full ? controller->maximizeVideo() : controller->minimizeVideo();
}

bool Video::isFullScreen() const { return isLoaded() && VideoController::current()->isVideoMaximized(); }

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

float Video::getVolume() const { return isLoaded() ? getVolumeJni() : -1; }

void Video::setVolume(float volume) {
    if (isLoaded()) setVolumeJni(volume);
}

void Video::prepareToExecuteFadeToVideoSound(float target, float duration, const std::string& fadeId) {
    if (VideoController::find(fade.video) && fade.id == fadeId) return;
    fade = {};
    unschedule("executeFadeToVideoSound");
    const float difference = target - getVolume();
    if (!isLoaded() || difference == 0) return;
    fade = {VideoController::current()->getNumber(), target, difference, fadeId};
    if (duration > 0) fade.step = float(double(difference) * fadeInterval / duration);
    schedule("executeFadeToVideoSound", fadeInterval, [this](float) { executeFadeToVideoSound(); });
}

void Video::executeFadeToVideoSound() {
    constexpr float near = 0.1f;
    if (VideoController::find(fade.video)) {
        const float volume = getVolume();
        // If the volume is less than one step from the target, it is set to the target. Otherwise it would
        // pass the target.
        const bool ends = std::abs(fade.target - volume) <= std::max(near, std::abs(fade.step)) || volume > 1;
        const float next = ends ? fade.target : volume + fade.step;
        setVolume(next);
        Log::WriteInfo("Volume: " + std::to_string(next) +
                       ", Time: " + std::to_string(getVideoCurrentTime()));
        if (!ends) return;
    }
    fade = {};
    unschedule("executeFadeToVideoSound");
}

Video* findVideoOf(PageItem& item) {
    auto* window = dynamic_cast<VideoContainer*>(&item);
    return window ? window->getVideo() : dynamic_cast<Video*>(&item);
}

} // namespace pagemoor
