#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item with which the reader records the narration of the page.
class DTORecordingItem : public DTOPageItem {
    RECORD(DTORecordingItem, DTOPageItem, "Recording Item")
    OWNED(DTOMicRecording, MicRecording, "Mic Recording")
};

} // namespace pagemoor
