#pragma once

#include "DTO/book/DTOPageTransition.h"

namespace pagemoor {

/// Shows a picture for as long as the next page takes to be built. That may be a moment.
class DTOImagePageTransition : public DTOPageTransition {
    RECORD(DTOImagePageTransition, DTOPageTransition, "Image Page Transition")
    FIELD(std::string, ImageTransitionFile, "Image Transition File")
};

} // namespace pagemoor
