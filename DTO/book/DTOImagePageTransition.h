#pragma once

#include "DTO/book/DTOPageTransition.h"

namespace pagemoor {

/// A page transition that shows an image while the next page is built. The image disappears as soon as the
/// page is ready. The transition belongs to the page that the reader leaves. The image is shown in its own
/// size, in the lower left corner.
class DTOImagePageTransition : public DTOPageTransition {
    RECORD(DTOImagePageTransition, DTOPageTransition, "Image Page Transition")
    FIELD(std::string, ImageTransitionFile, "Image Transition File")
};

} // namespace pagemoor
