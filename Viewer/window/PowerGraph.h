#pragma once

#include "DTO/widget/DTOPowerGraph.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/ColorLayer.h"

namespace pagemoor {

/// A row of bars that shows a level, such as the volume of a recording or the progress of a download.
class PowerGraph : public PageItem {
public:
    PowerGraph(Page& page, Ptr<DTOPowerGraph> record);

    /// Gives the active colour to the bars up to this level, and the default colour to all other bars. Levels
    /// are between "Min Value" and "Max Value" of the record.
    void setPower(float level);
    /// Gives the active colour to the bar at this level, without changing the other bars.
    void updatePowerPeak(float level);
    /// Returns the number of bars up to this level. If the level is above "Max Value", the result can be
    /// higher than the number of existing bars.
    int getIndexFromPower(float level) const;

    // --- Appearance. New colours become visible with the next call of `setPower`.
    using Bars = std::vector<Ptr<engine::ColorLayer>>;
    const Bars& getBars() const { return bars; }
    void setBars(Bars newBars);
    void addBar(const Ptr<engine::ColorLayer>& bar);
    Color3 getDefautColor() const { return defaultColor; }
    void setDefautColor(Color3 color) { defaultColor = color; }
    Color3 getActiveColor() const { return activeColor; }
    void setActiveColor(Color3 color) { activeColor = color; }
    DrawnNodes getDrawnNodes() override;

private:
    Bars bars;
    Color3 defaultColor, activeColor;
};

} // namespace pagemoor
