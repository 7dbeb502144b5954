#pragma once

#include "DTO/widget/DTOSlideWindowContainer.h"

namespace pagemoor {

/// Shows one of several animations, which run while the reader moves a finger. Two buttons change the
/// animation.
class DTOAnimateByTranslationContainer : public DTOSlideWindowContainer {
    RECORD(DTOAnimateByTranslationContainer, DTOSlideWindowContainer, "Animate By Translation Container")
    FIELD(int, CurrentAnimateIndex, "Current Animate Index", -1)
    /// The distance that the finger must move to show the whole animation.
    FIELD(float, ShapeWidth, "Shape Width", 100)
    LIST(DTOAnimateByTranslation, AnimateItens, "Animate Itens")
    OWNED(DTOAnimateButton, ButtonNext, "Button Next")
    OWNED(DTOAnimateButton, ButtonBack, "Button Back")
};

} // namespace pagemoor
