#pragma once

#include "DTO/item/DTOParticles.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Particles.h"

namespace pagemoor {

/// Sparks, snow or smoke, as a property list of the book describes them.
class Particles : public PageItem {
public:
    Particles(Page& page, Ptr<DTOParticles> dto);

    void startParticles();
    void removeParticles();
    Looks getLooks() override { return {system.get()}; }

private:
    Ptr<engine::Particles> system;
};

} // namespace pagemoor
