#pragma once

#include "DTO/widget/DTOPMScrollContainerSnap.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/scroll/PositionIndicator.h"

namespace pagemoor {

/// A scroll container that stops with an item in the middle of the view after the reader has dragged the
/// items. Items become larger near the middle. A row of dots can show which item is in the middle.
class PMScrollContainerSnap : public PMScrollContainer {
public:
    PMScrollContainerSnap(Page& page, Ptr<DTOPMScrollContainerSnap> record);

    void addItemList(const std::vector<Ptr<PageItem>>& list) override;

    /// The items that can be moved to the middle: all items, or only those that are approaching the middle.
    enum class Candidates { All, Approaching };
    void snapToPosition(float duration, Candidates candidates);

    std::vector<float> getOffsetsToMiddle(ScrollType direction) const override;
    void onDragEnded() override;
    void update(float dt) override;

private:
    struct ClosestItem {
        int index = -1;
        /// The distance to the middle, measured in the direction in which the items move. It is negative if
        /// the item has just passed the middle.
        float distance = std::numeric_limits<float>::max();
        /// how far the item must move to be in the middle; negative to the left or down
        float offsetToMiddle = 0;
    };
    ClosestItem getClosestItem(Candidates candidates) const;
    /// Returns the distance between the middle of an item and the middle of the view, along the scrolling
    /// direction.
    float getDistance(const PageItem& item) const;
    float getSpeed() const;
    /// Called in every frame after a drag. As soon as the row is slow enough, moves an item to the middle.
    /// `closestItem` is the item that is closest to the middle, or null.
    void snapIfSlow(const PageItem* closestItem);
    void scaleItem(PageItem& item) const;
    void updatePositionIndicator();

    /// Items are enlarged if they are closer to the middle than this distance.
    float scaleUpDistance;
    float maxAddedScale; ///< with the value 0.5, the item in the middle is 1.5 times as large
    bool snapPending = false;
    WeakPtr<PageItem> itemBeforeDrag; ///< the item that was closest to the middle before the last drag
    Ptr<PositionIndicator> positionIndicator;
};

} // namespace pagemoor
