#pragma once

#include "DTO/book/DTOPageTransition.h"

namespace pagemoor {

class DTOScreenShotPageTransition : public DTOPageTransition {
    RECORD(DTOScreenShotPageTransition, DTOPageTransition, "Screenshot Page Transition")
};

} // namespace pagemoor
