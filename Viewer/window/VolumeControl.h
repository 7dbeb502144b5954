#pragma once

#include "DTO/widget/DTOMuteButton.h"
#include "DTO/widget/DTOVolumeButton.h"
#include "DTO/widget/DTOVolumeControl.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/scroll/SlidingSprite.h"

/// Controls for the volume of the music. The running book keeps the volume and the mute state when the page
/// changes. Each control shows the current volume, even if another control has changed it.
namespace pagemoor {

/// A knob that the reader drags along a track to set the volume.
class VolumeButton : public SlidingSprite {
public:
    VolumeButton(Page& page, Ptr<DTOVolumeButton> record);

    void onEnter() override;
    void update(float dt) override;
    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;

private:
    void showVolume();
    void changeVolume();

    Point knobOffset; ///< the offset from the finger to the knob
    float shownVolume = -1;
};

/// A button that mutes the music. The next press restores the previous volume.
class MuteButton : public BaseButton {
public:
    MuteButton(Page& page, Ptr<DTOMuteButton> record);

    void update(float dt) override;
    bool pageitemOnTouchBegan(Point) override { return true; }
    void onTouchEnded(Point point) override;

private:
    bool showsMuted = false;
};

/// A group that contains a `VolumeButton` and a `MuteButton`. Either of them may be missing.
class VolumeControl : public ItemGroup {
public:
    VolumeControl(Page& page, Ptr<DTOVolumeControl> record);
};

} // namespace pagemoor
