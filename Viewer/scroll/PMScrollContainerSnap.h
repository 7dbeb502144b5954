#pragma once

#include "DTO/widget/DTOPMScrollContainerSnap.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/scroll/PositionIndicator.h"

namespace pagemoor {

/// Comes to rest with one of its items in the middle of the view. Items grow as they come near it, and dots
/// show which one is there.
class PMScrollContainerSnap : public PMScrollContainer {
public:
    PMScrollContainerSnap(Page& page, Ptr<DTOPMScrollContainerSnap> dto);

    void addItemList(const std::vector<Ptr<PageItem>>& list) override;

    /// Which items count: all, or only those that the scrolling brings to the middle.
    enum class Among { All, Coming };
    void snapToPosition(float duration, Among among);

    void onLetGo() override;
    void update(float dt) override;

private:
    struct Closest {
        int index = -1;
        float distance = std::numeric_limits<float>::max(); ///< below 0 when just past the middle
        float way = 0;                                      ///< to the middle
    };
    Closest getClosestItem(Among among) const;
    /// How far its middle is from that of the view, along the way that the container scrolls.
    float getDistance(const PageItem& item) const;
    float getSpeed() const;
    void scaleItem(PageItem& item) const;
    void showPosition();

    float scaleUpRadius, scaleUpPercentage;
    bool snapPending = false;
    Ptr<PositionIndicator> positionIndicator;
};

} // namespace pagemoor
