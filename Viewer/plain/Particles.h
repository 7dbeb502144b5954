#pragma once

#include "DTO/item/DTOParticles.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/Particles.h"

namespace pagemoor {

/// A particle effect such as sparks, snow or smoke. A property list in the book describes the effect.
class Particles : public PageItem {
public:
    Particles(Page& page, Ptr<DTOParticles> record);

    /// Starts the particle effect. If the effect has ended, starts it again.
    void startParticles();
    void removeParticles();
    void onBlockShown() override;
    DrawnNodes getDrawnNodes() override { return {particleSystem.get()}; }

private:
    Ptr<engine::Particles> particleSystem;
};

} // namespace pagemoor
