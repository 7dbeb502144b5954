#include "Viewer/plain/Particles.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

Particles::Particles(Page& page, Ptr<DTOParticles> description)
    : PageItem(page, description),
      particleSystem(engine::Particles::fromFile(
          PMResourceManager::fullPathFromRelativePath(description->getParticlesPlist()))) {
    setContentSize({20, 20});
    if (description->getStartAtTheBeginning()) startParticles();
}

void Particles::startParticles() {
    if (!particleSystem || isPlaybackDisabled()) return;
    if (particleSystem->getParent())
        particleSystem->resumeEmitting();
    else
        addChild(particleSystem);
}

void Particles::onBlockShown() {
    PageItem::onBlockShown();
    // A short effect may have ended while its block was hidden.
    if (particleSystem && particleSystem->getParent()) startParticles();
}

void Particles::removeParticles() {
    if (particleSystem && particleSystem->getParent()) removeChild(particleSystem.get(), false);
}

} // namespace pagemoor
