#include "Viewer/plain/Particles.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

Particles::Particles(Page& page, Ptr<DTOParticles> description)
    : PageItem(page, description),
      system(engine::Particles::fromFile(
          PMResourceManager::fullPathFromRelativePath(description->getParticlesPlist()))) {
    setContentSize({20, 20});
    if (description->getStartAtTheBeginning()) startParticles();
}

void Particles::startParticles() {
    if (system && !system->getParent() && !keepsStill()) addChild(system);
}

void Particles::removeParticles() {
    if (system && system->getParent()) removeChild(system.get(), false);
}

} // namespace pagemoor
