#pragma once

#include "DTO/media/DTOPowerGraph.h"
#include "Viewer/pm/book/page/item/PageItem.h"
#include "engine/ColorLayer.h"

namespace pagemoor {

/// A row of bars that shows a level: how loud it is, or how far something has come.
class PowerGraph : public PageItem {
public:
    explicit PowerGraph(Ptr<DTOPowerGraph> dto);
    static Ptr<PowerGraph> PowerGraphWithDTO(Ptr<DTOPowerGraph> dto) {
        return make<PowerGraph>(std::move(dto));
    }

    /// Lights the bars up to the level.
    void setPower(float level);
    /// Lights the last one of these too.
    void updatePowerPeak(float level);
    /// How many bars a level lights; more than there are for one above the highest.
    int getIndexFromPower(float level) const;

private:
    std::vector<Ptr<engine::ColorLayer>> bars;
};

} // namespace pagemoor
