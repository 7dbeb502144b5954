#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Its points and its size have their vertical part first. It keeps its size in groups that are scaled, and a
/// film of another shape is stretched to it.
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
