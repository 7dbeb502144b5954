#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// The window that a video plays in.
class DTOVideoContainer : public DTOPageItemContainer {
    RECORD(DTOVideoContainer, DTOPageItemContainer, "Video Container")
    FIELD(bool, HideBar, "Hide Bar") ///< without effect
    OWNED(DTOVideo, Video, "Video To Load")
    FIELD(float, Time, "Time to Move", 0.8f)
    FIELD(int, MoveToX, "MoveTo X")
    FIELD(int, MoveToY, "MoveTo Y")
    FIELD(bool, EnableMoveTo, "Enable Move To", true)
    FIELD(bool, TrackVideoTime, "Track Video Time")

public:
    void createDTOSpriteAnchorPoint() override {}
    /// A rectangle around the video.
    void calculateShape() override;
    /// The video takes over those of the other window's video.
    std::vector<Ptr<DTOAction>> copyActions(const DTOPageItem& source) override;
    /// Whether the window itself can start its video.
    bool containsActionStartVideo() const;
};

} // namespace pagemoor
