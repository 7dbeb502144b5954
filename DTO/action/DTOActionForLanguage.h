#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Runs the actions for the current language.
class DTOActionForLanguage : public DTOAction {
    RECORD(DTOActionForLanguage, DTOAction, "Action For Language")
    LIST(DTOLangAction, VectorLangAction, "Vector Action For Language")
    NEEDS("Vector Action For Language")
};

} // namespace pagemoor
