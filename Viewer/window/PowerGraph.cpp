#include "Viewer/window/PowerGraph.h"

namespace pagemoor {

PowerGraph::PowerGraph(Page& page, Ptr<DTOPowerGraph> record)
    : PageItem(page, record), defaultColor(record->getDefaultColor()), activeColor(record->getActiveColor()) {
    constexpr int mostBars = 10'000; // protects against extreme values in faulty books
    int count = std::min(record->getNumberOfBars(), mostBars), padding = record->getBarsPadding();
    Size size{float(record->getWidth()), float(record->getHeight())};
    float width = (size.width - float(padding) * float(count - 1)) / float(count);
    for (int i = 0; i < count; ++i) {
        auto bar = make<engine::ColorLayer>(defaultColor, Size{width, size.height});
        bar->setPosition({std::trunc((float(padding) + width) * float(i)), 0});
        addBar(bar);
    }
    setContentSize(size);
}

void PowerGraph::addBar(const Ptr<engine::ColorLayer>& bar) {
    addChild(bar);
    bars.push_back(bar);
}

void PowerGraph::setBars(Bars newBars) {
    for (const auto& bar : std::exchange(bars, {})) removeChild(bar.get());
    for (const auto& bar : newBars) addBar(bar);
}

DrawnNodes PowerGraph::getDrawnNodes() {
    DrawnNodes looks;
    for (const auto& bar : bars) looks.push_back(bar.get());
    return looks;
}

void PowerGraph::setPower(float level) {
    int lit = getIndexFromPower(level);
    for (int i = 0; i < int(bars.size()); ++i)
        bars[std::size_t(i)]->setColor(i < lit ? activeColor : defaultColor);
}

void PowerGraph::updatePowerPeak(float level) {
    int lit = getIndexFromPower(level);
    if (lit > 0 && lit <= int(bars.size())) bars[std::size_t(lit - 1)]->setColor(activeColor);
}

int PowerGraph::getIndexFromPower(float level) const {
    auto record = getDTOAs<DTOPowerGraph>();
    double range = double(record->getMaxValue()) - record->getMinValue();
    if (range == 0) return 0;
    double lit = std::abs((level - record->getMinValue()) / range) * double(bars.size()) + 0.5;
    return int(std::min(lit, double(bars.size() + 1)));
}

} // namespace pagemoor
