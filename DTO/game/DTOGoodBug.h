#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

class DTOGoodBug : public DTOBug {
    RECORD(DTOGoodBug, DTOBug, "Sprite Good Bug")
};

} // namespace pagemoor
