#pragma once

#include "DTO/media/DTORecordingItem.h"

namespace pagemoor {

/// An item with which the reader records the narration of all pages of the story.
class DTORecordingItemWithPageSelector : public DTORecordingItem {
    RECORD(DTORecordingItemWithPageSelector, DTORecordingItem, "Recording Item With Page Selector")
    LIST(DTOPageSelector, PageSelector, "Page Selector")
    OWNED(DTOText, TextStyle, "Text Style")
    OWNED(DTOSimpleButton, NextPageButton, "Next Page")
    FIELD(int, LastStoryIndex, "Last Story Index", 1) ///< the index of the last page of the story
};

} // namespace pagemoor
