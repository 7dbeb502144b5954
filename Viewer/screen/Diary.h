#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// What happens on the pages, for makers who look for a slip: which actions ran or were refused, which words
/// lit up, each with its frame. Nobody keeps it until it was begun.
class Diary {
public:
    static void begin();
    static void note(const char* what, const std::string& name);
    /// What was noted since the last call, the latest lines if there were too many.
    static std::vector<std::string> take();

private:
    static constexpr std::size_t mostLines = 5000;
    static inline bool kept = false;
    static inline std::vector<std::string> lines;
};

} // namespace pagemoor
