#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// Keeps a list of existing objects to find memory leaks. The objects are grouped by the time of their
/// creation. Each call of `newCycle` begins a new group, which is called a cycle.
class MemoryMonitor {
public:
    static MemoryMonitor& sharedInstance();

    void newCycle() { objectNamesByCycle.emplace_back(); }
    /// Adds an object to the current cycle. An object that is already in the list stays in its old cycle.
    void addNewObject(const std::string& name);
    void removeObject(const std::string& name);
    const std::vector<std::vector<std::string>>& getObjectNamesByCycle() const { return objectNamesByCycle; }
    /// Logs the line "Memory not released yet:" if there are at least two cycles. The names of the objects
    /// are not logged, but `getObjectNamesByCycle` returns them. Compatibility: other programs read this
    /// line, so no further lines may be added.
    void dumpMemory() const;

private:
    std::vector<std::vector<std::string>> objectNamesByCycle;
};

} // namespace pagemoor
