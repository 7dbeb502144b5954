/*
 * Describes a particle effect on the page: the plist file that it is read from, and an option for
 * its start.
 */
#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOParticles : public DTOPageItem {
    RECORD(DTOParticles, DTOPageItem, "Particles")
    NEEDS("Particles Plist")
    FIELD(std::string, ParticlesPlist, "Particles Plist")
    FIELD(bool, StartAtTheBeginning, "Start At The Beginning")

public:
    bool hasAnchorPoint() const override { return true; }
};

} // namespace pagemoor
