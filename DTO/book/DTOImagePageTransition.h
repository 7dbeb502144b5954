#pragma once

#include "DTO/book/DTOPageTransition.h"

namespace pagemoor {

/// Shows a picture between two pages.
class DTOImagePageTransition : public DTOPageTransition {
    RECORD(DTOImagePageTransition, DTOPageTransition, "Image Page Transition")
    FIELD(std::string, ImageTransitionFile, "Image Transition File")
};

} // namespace pagemoor
