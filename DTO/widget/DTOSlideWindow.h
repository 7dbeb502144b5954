#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A window that slides in and out.
class DTOSlideWindow : public DTOPageItemContainer {
    RECORD(DTOSlideWindow, DTOPageItemContainer, "Slide Windows")
    ACTION_ID(ActionOnOpened, "Action On Opened")
    ACTION_ID(ActionOnClosed, "Action On Closed")
    ACTION_ID(ActionBeforeOpen, "Action Before Open")
    ACTION_ID(ActionBeforeClose, "Action Before Close")
    FIELD(float, Time, "Time to Move", 0.8f)
    FIELD(int, MoveToX, "MoveTo X")
    FIELD(int, MoveToY, "MoveTo Y")
    OWNED(DTOSprite, Window, "Window Sprite")
    OWNED(DTOSlideButton, SlideButton, "Slide Button")
    FIELD(bool, RunActionOnOpenedOnFirstTime, "Run Action On Opened on First Time", true)
};

} // namespace pagemoor
