#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// Keeps a list of existing objects to find memory leaks. The objects are grouped by cycles. A cycle begins
/// with each call of `newCycle`.
class MemoryMonitor {
public:
    static MemoryMonitor& sharedInstance();

    void newCycle() { cycles.emplace_back(); }
    /// An object that is already listed stays in its old cycle.
    void addNewObject(const std::string& name);
    void removeObject(const std::string& name);
    const std::vector<std::vector<std::string>>& getCycles() const { return cycles; }
    /// Compatibility: other programs read the log message of this function, so it must stay a single line
    /// without names. It is written only from the second cycle on. The names are available from `getCycles`.
    void dumpMemory() const;

private:
    std::vector<std::vector<std::string>> cycles;
};

} // namespace pagemoor
