#pragma once

#include "DTO/widget/DTOSlideWindowContainer.h"

namespace pagemoor {

class DTOAnimateByTranslationContainer : public DTOSlideWindowContainer {
    RECORD(DTOAnimateByTranslationContainer, DTOSlideWindowContainer, "Animate By Translation Container")
    FIELD(int, CurrentAnimateIndex, "Current Animate Index", -1)
    FIELD(float, ShapeWidth, "Shape Width", 100)
    LIST(DTOAnimateByTranslation, AnimateItens, "Animate Itens")
    OWNED(DTOAnimateButton, ButtonNext, "Button Next")
    OWNED(DTOAnimateButton, ButtonBack, "Button Back")
};

} // namespace pagemoor
