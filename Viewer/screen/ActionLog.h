#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// A log of the events on the pages, which helps book authors to find mistakes. It lists the actions that ran
/// or were refused, and the words that were highlighted, each with its frame number. Nothing is logged until
/// `enable` is called.
class ActionLog {
public:
    static void enable();
    static void addLine(const char* event, const std::string& name);
    /// Returns the lines since the last call. If there were too many, the oldest lines are missing.
    static std::vector<std::string> takeLines();

private:
    static constexpr std::size_t maxLines = 5000;
    static inline bool enabled = false;
    static inline std::vector<std::string> lines;
};

} // namespace pagemoor
