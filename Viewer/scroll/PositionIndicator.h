#pragma once

#include "DTO/widget/DTOPositionIndicator.h"
#include "Viewer/plain/PageItemContainer.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A row of dots, one for each item of a scroll container. The dot of the item in the middle is filled.
class PositionIndicator : public PageItemContainer {
public:
    PositionIndicator(Page& page, Ptr<DTOPositionIndicator> record);

    void setNumberOfItems(int count);
    void setSelectedItem(int index);

    DrawnNodes getDrawnNodes() override;
    /// Draws the dots without the clipping of the scroll container around them.
    void drawWithChildren(engine::Renderer& renderer, const Affine& parent) override;

private:
    Ptr<engine::SpriteFrame> filledDotImage, unfilledDotImage; ///< null if the image is missing
    std::vector<Ptr<engine::Sprite>> dots;
};

} // namespace pagemoor
