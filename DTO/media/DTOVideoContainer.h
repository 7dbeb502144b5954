#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A window with a video. The window moves to its open position when the video starts.
class DTOVideoContainer : public DTOPageItemContainer {
    RECORD(DTOVideoContainer, DTOPageItemContainer, "Video Container")
    FIELD(bool, HideBar, "Hide Bar") ///< without effect
    OWNED(DTOVideo, Video, "Video To Load")
    FIELD(float, Time, "Time to Move", 0.8f)
    /// The open position of the window. Without these two keys, the window moves to the lower left corner of
    /// the page. To keep the window in place, set "Enable Move To" to 0.
    FIELD(int, MoveToX, "MoveTo X")
    FIELD(int, MoveToY, "MoveTo Y")
    FIELD(bool, EnableMoveTo, "Enable Move To", true)
    FIELD(bool, TrackVideoTime, "Track Video Time") ///< whether the window closes when the video ends

public:
    void createDTOSpriteAnchorPoint() override {}
    /// Makes the shape a rectangle with the size of the video.
    void calculateShape() override;
    /// Also copies the actions of the video in `source` to the video in this window.
    std::vector<Ptr<DTOAction>> copyActions(const DTOPageItem& source) override;
    /// Returns whether the window has an action that starts a video.
    bool containsActionStartVideo() const;
};

} // namespace pagemoor
