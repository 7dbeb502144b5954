#include "Viewer/screen/Diary.h"

#include "utility/Clock.h"

#include <utility>

namespace pagemoor {

void Diary::begin() { kept = true; }

void Diary::note(const char* what, const std::string& name) {
    if (!kept) return;
    if (lines.size() >= mostLines) lines.erase(lines.begin(), lines.begin() + mostLines / 2);
    const auto frame = (kiv::util::Clock::processorTime() * 60 + 500'000) / 1'000'000;
    lines.push_back(std::to_string(frame) + " " + what + " " + name);
}

std::vector<std::string> Diary::take() { return std::exchange(lines, {}); }

} // namespace pagemoor
