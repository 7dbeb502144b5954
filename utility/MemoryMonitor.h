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
    /// Adds an object to the group that the last call of `newCycle` has begun. Does nothing if the object is
    /// already in a group.
    void addNewObject(const std::string& name);
    void removeObject(const std::string& name);
    const std::vector<std::vector<std::string>>& getObjectNamesByCycle() const { return objectNamesByCycle; }
    /// Logs the line "Memory not released yet:" if there are at least two groups of objects (see `newCycle`).
    /// Compatibility: other programs read this line, so the names of the objects must not be logged.
    void dumpMemory() const;

private:
    std::vector<std::vector<std::string>> objectNamesByCycle;
};

} // namespace pagemoor
