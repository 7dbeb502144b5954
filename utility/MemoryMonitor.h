#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// Keeps the names of the objects that are alive, by the cycle in which each came, to find those that nobody
/// released.
class MemoryMonitor {
public:
    static MemoryMonitor& sharedInstance();

    void newCycle() { cycles.emplace_back(); }
    /// A name that is there already stays in its cycle.
    void addNewObject(const std::string& name);
    void removeObject(const std::string& name);
    const std::vector<std::vector<std::string>>& getCycles() const { return cycles; }
    /// GIVEN: from the second cycle on one line, and no names. `getCycles` has them.
    void dumpMemory() const;

private:
    std::vector<std::vector<std::string>> cycles;
};

} // namespace pagemoor
