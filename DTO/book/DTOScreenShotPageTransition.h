#pragma once

#include "DTO/book/DTOPageTransition.h"

namespace pagemoor {

/// A page transition that shows a screenshot of the old page while the next page is built.
class DTOScreenShotPageTransition : public DTOPageTransition {
    RECORD(DTOScreenShotPageTransition, DTOPageTransition, "Screenshot Page Transition")
};

} // namespace pagemoor
