/*
 * Shows the particle system that the description names as a child of a page item; starting and
 * removing only attach and detach that child, so one system serves again and again, and in design
 * mode it stays detached.
 */
#include "Viewer/pm/book/page/item/Particles.h"

#include "Viewer/pm/book/ProductMonitor.h"
#include "services/PMResourceManager.h"

namespace pagemoor {

Particles::Particles(Ptr<DTOParticles> description)
    : PageItem(description), system(engine::Particles::fromFile(PMResourceManager::fullPathFromRelativePath(
                                 description->getParticlesPlist()))) {
    setContentSize({20, 20});
    if (description->getStartAtTheBeginning()) startParticles();
}

void Particles::startParticles() {
    if (system && !system->getParent() && !ProductMonitor::Get().getIsDesign()) addChild(system);
}

void Particles::removeParticles() {
    if (system && system->getParent()) removeChild(system.get(), false);
}

} // namespace pagemoor
