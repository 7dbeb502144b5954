#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTORecordingItem : public DTOPageItem {
    RECORD(DTORecordingItem, DTOPageItem, "Recording Item")
    OWNED(DTOMicRecording, MicRecording, "Mic Recording")
};

} // namespace pagemoor
