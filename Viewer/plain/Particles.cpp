#include "Viewer/plain/Particles.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

Particles::Particles(Page& page, Ptr<DTOParticles> record)
    : PageItem(page, record), particleSystem(engine::Particles::fromFile(
                                  PMResourceManager::fullPathFromRelativePath(record->getParticlesPlist()))) {
    setContentSize({20, 20});
    if (record->getStartAtTheBeginning()) startParticles();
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
