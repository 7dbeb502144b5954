#include "utility/MemoryMonitor.h"

#include "utility/Log.h"

#include <algorithm>

namespace pagemoor {

MemoryMonitor& MemoryMonitor::sharedInstance() {
    static MemoryMonitor monitor;
    return monitor;
}

void MemoryMonitor::addNewObject(const std::string& name) {
    if (objectNamesByCycle.empty()) newCycle();
    for (const auto& cycle : objectNamesByCycle)
        if (std::ranges::find(cycle, name) != cycle.end()) return;
    objectNamesByCycle.back().push_back(name);
}

void MemoryMonitor::removeObject(const std::string& name) {
    for (auto& cycle : objectNamesByCycle) std::erase(cycle, name);
}

void MemoryMonitor::dumpMemory() const {
    if (objectNamesByCycle.size() > 1) kiv::util::log::Log::WriteInfo("Memory not released yet:");
}

} // namespace pagemoor
