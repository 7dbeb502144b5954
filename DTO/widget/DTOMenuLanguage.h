#pragma once

#include "DTO/widget/DTOMenuOptions.h"

namespace pagemoor {

class DTOMenuLanguage : public DTOMenuOptions {
    RECORD(DTOMenuLanguage, DTOMenuOptions, "Menu Language")
};

} // namespace pagemoor
