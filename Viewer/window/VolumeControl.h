#pragma once

#include "DTO/widget/DTOMuteButton.h"
#include "DTO/widget/DTOVolumeButton.h"
#include "DTO/widget/DTOVolumeControl.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/scroll/SlidingSprite.h"

/// How loud the book's music is, and whether it is silenced, is kept by the running book from page to page.
/// All that sets it shows it too, whoever changed it.
namespace pagemoor {

/// The knob that is dragged along a track; its place there is the volume.
class VolumeButton : public SlidingSprite {
public:
    VolumeButton(Page& page, Ptr<DTOVolumeButton> dto);

    void onEnter() override;
    void update(float dt) override;
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;

private:
    void showVolume();
    void changeVolume();

    Point grip; ///< from the finger to the knob
    float shownVolume = -1;
};

/// Silences the music, and brings it back as loud as it was.
class MuteButton : public BaseButton {
public:
    MuteButton(Page& page, Ptr<DTOMuteButton> dto);

    void update(float dt) override;
    bool pageitemOnTouchBegan(Point) override { return true; }
    void onTouchEnded(Point point) override;

private:
    bool shownMuted = false;
};

/// Both together; either may be missing.
class VolumeControl : public ItemGroup {
public:
    VolumeControl(Page& page, Ptr<DTOVolumeControl> dto);
};

} // namespace pagemoor
