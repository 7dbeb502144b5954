#include "Viewer/window/VolumeControl.h"

#include "Viewer/book/Page.h"
#include "platform/android/Analytics.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {

void logVolumeChangedEvent(float volume) {
    FlurryAnalytics::logEvent("music", {{"level", PMStringUtil::ConvertFloat(volume * 100)}}, false);
}

} // namespace

// --- Knob

VolumeButton::VolumeButton(Page& page, Ptr<DTOVolumeButton> record) : SlidingSprite(page, record) {
    auto& book = page.getBook();
    if (book.volumeSlider == -1) book.volumeSlider = record->getInitialVolumeSlider();
    showVolume();
}

void VolumeButton::onEnter() {
    // While a book author edits the page, the knob is at the position that the author has set, and does not
    // show the current volume.
    if (isPlaybackDisabled()) setPosition(getOriginalPosition());
    SlidingSprite::onEnter();
    // Apply the volume again, because the constructor may have changed `volumeSlider`.
    getPage().applyMusicVolume();
}

void VolumeButton::update(float dt) {
    SlidingSprite::update(dt);
    if (shownVolume != getBook().volumeSlider) showVolume();
}

void VolumeButton::showVolume() {
    shownVolume = getBook().volumeSlider;
    if (getRange().width > 0)
        setPosition({getLimits().x.low + shownVolume * getRange().width, getPosition().y});
}

void VolumeButton::changeVolume() {
    auto& book = getBook();
    if (getRange().width <= 0) return;
    shownVolume = (getPosition().x - getLimits().x.low) / getRange().width;
    book.volumeSlider = shownVolume;
    book.mute = false;
    getPage().applyMusicVolume();
    if (shownVolume == 0 || shownVolume == 1) logVolumeChangedEvent(shownVolume);
}

bool VolumeButton::pageitemOnTouchBegan(Point point) {
    knobOffset = getPosition() - getParent()->convertToNodeSpace(point);
    return true;
}

void VolumeButton::onTouchMoved(Point point) {
    SlidingSprite::onTouchMoved(point);
    Point before = getPosition();
    translateOwner(getParent()->convertToNodeSpace(point) + knobOffset - before);
    if (getPosition() != before) changeVolume();
}

// --- Mute button

MuteButton::MuteButton(Page& page, Ptr<DTOMuteButton> record) : BaseButton(page, std::move(record)) {
    update(0);
}

void MuteButton::update(float dt) {
    BaseButton::update(dt);
    if (showsMuted == getBook().mute) return;
    showsMuted = !showsMuted;
    if (showsMuted)
        showPressed();
    else
        showReleased();
}

void MuteButton::onTouchEnded(Point point) {
    auto& book = getBook();
    if (!isPressable() || !isTapAt(point) || isSecondTap()) return;
    // If no volume was set (-1), the music plays at full volume.
    if (!book.mute) book.muteVolume = book.volumeSlider == -1 ? 1 : book.volumeSlider;
    book.mute = !book.mute;
    book.volumeSlider = book.mute ? 0 : book.muteVolume;
    getPage().applyMusicVolume();
    logVolumeChangedEvent(book.volumeSlider);
}

// --- Group of both controls

VolumeControl::VolumeControl(Page& page, Ptr<DTOVolumeControl> record) : ItemGroup(page, record) {
    if (record->getVolumeButton()) addItem(make<VolumeButton>(getPage(), record->getVolumeButton()));
    if (record->getMuteButton()) addItem(make<MuteButton>(getPage(), record->getMuteButton()));
}

} // namespace pagemoor
