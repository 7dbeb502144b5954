#pragma once

#include "DTO/book/DTOPageTransition.h"

namespace pagemoor {

/// Shows a picture of the old page while the new one comes.
class DTOScreenShotPageTransition : public DTOPageTransition {
    RECORD(DTOScreenShotPageTransition, DTOPageTransition, "Screenshot Page Transition")
};

} // namespace pagemoor
