#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A video on a page. Its size does not change when a group around it is scaled.
///
/// In "Center Point" and "Dimension", the vertical value comes first. The video is stretched to the size in
/// "Dimension". If "Enable Default Scale" is 1, the video keeps its aspect ratio.
class DTOVideo : public DTOPageItem {
    RECORD(DTOVideo, DTOPageItem, "Video")
    FIELD(bool, DefaltScale, "Enable Default Scale")
    FIELD(bool, HideBar, "Hide Bar") ///< without effect
    FIELD(std::string, FilePath, "Video File Path")
    FIELD(Point, CenterPoint, "Center Point")
    FIELD(Point, InitialPosition, "Initial Position", -9999, -9999) ///< without effect
    FIELD(Point, Dimension, "Dimension", 384, 512)
    FIELD(bool, Loop, "Loop") ///< without effect
    ACTION_ID(ActionOnFinishVideo, "Action On Finish Video")
    LIST(DTOPathByLanguage, AudioFilePath, "Audio File Path")       ///< without effect
    FIELD(std::string, ActionOnStartVideo, "Action On Start Video") ///< without effect
    FIELD(bool, ShowScreenshotOnPause, "Show Screenshot On Pause")  ///< without effect

public:
    void createDTOSpriteAnchorPoint() override {}
};

} // namespace pagemoor
