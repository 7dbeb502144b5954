#include "Viewer/screen/ActionLog.h"

#include "utility/Clock.h"

#include <utility>

namespace pagemoor {

void ActionLog::enable() { enabled = true; }

void ActionLog::addLine(const char* event, const std::string& name) {
    if (!enabled) return;
    if (lines.size() >= maxLines) lines.erase(lines.begin(), lines.begin() + maxLines / 2);
    const auto frame = (kiv::util::Clock::processorTime() * 60 + 500'000) / 1'000'000;
    lines.push_back(std::to_string(frame) + " " + event + " " + name);
}

std::vector<std::string> ActionLog::takeLines() { return std::exchange(lines, {}); }

} // namespace pagemoor
