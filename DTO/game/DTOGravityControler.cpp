/*
 * Passes the copying of actions on to the lever; without a lever, the result is empty.
 */
#include "DTO/game/DTOGravityControler.h"

#include "DTO/action/DTOAction.h"
#include "DTO/physics/DTOGravityLever.h"

namespace pagemoor {

std::vector<Ptr<DTOAction>> DTOGravityControler::copyActions(const DTOPageItem& source) {
    return getLever() ? getLever()->copyActions(source) : std::vector<Ptr<DTOAction>>();
}

} // namespace pagemoor
