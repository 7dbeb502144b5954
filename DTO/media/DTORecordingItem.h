#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Lets the reader record a page.
class DTORecordingItem : public DTOPageItem {
    RECORD(DTORecordingItem, DTOPageItem, "Recording Item")
    OWNED(DTOMicRecording, MicRecording, "Mic Recording")
};

} // namespace pagemoor
