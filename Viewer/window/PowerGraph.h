#pragma once

#include "DTO/widget/DTOPowerGraph.h"
#include "Viewer/item/PageItem.h"
#include "engine/scene/ColorLayer.h"

namespace pagemoor {

/// A row of bars that shows a level: how loud it is, or how far something has come.
class PowerGraph : public PageItem {
public:
    PowerGraph(Page& page, Ptr<DTOPowerGraph> dto);

    /// Lights the bars up to the level.
    void setPower(float level);
    /// Lights the last one of these too.
    void updatePowerPeak(float level);
    /// How many bars a level lights; more than there are for one above the highest.
    int getIndexFromPower(float level) const;

    // --- Its look. Colours show with the next level.
    using Bars = std::vector<Ptr<engine::ColorLayer>>;
    const Bars& getBars() const { return bars; }
    void setBars(Bars others);
    void addBar(const Ptr<engine::ColorLayer>& bar);
    Color3 getDefautColor() const { return defaultColor; }
    void setDefautColor(Color3 color) { defaultColor = color; }
    Color3 getActiveColor() const { return activeColor; }
    void setActiveColor(Color3 color) { activeColor = color; }
    Looks getLooks() override;

private:
    Bars bars;
    Color3 defaultColor, activeColor;
};

} // namespace pagemoor
