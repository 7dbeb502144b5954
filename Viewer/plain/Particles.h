#pragma once

#include "DTO/item/DTOParticles.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Particles.h"

namespace pagemoor {

/// A particle effect such as sparks, snow or smoke. A property list in the book describes the effect.
class Particles : public PageItem {
public:
    Particles(Page& page, Ptr<DTOParticles> dto);

    void startParticles();
    void removeParticles();
    DrawnNodes getDrawnNodes() override { return {particleSystem.get()}; }

private:
    Ptr<engine::Particles> particleSystem;
};

} // namespace pagemoor
