/*
 * Searches the pairs in list order and stops at the first with an empty slot, whichever of the two
 * it is.
 */
#include "DTO/game/DTOMatchPairs.h"

#include "DTO/game/DTOMatchPair.h"
#include "DTO/item/DTOSprite.h"

namespace pagemoor {

Ptr<DTOMatchPair> DTOMatchPairs::getPairWithout2Images() const {
    for (const auto& pair : getPairs())
        if (!pair->getSprite1() || !pair->getSprite2()) return pair;
    return nullptr;
}

} // namespace pagemoor
