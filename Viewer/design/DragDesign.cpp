#include "Viewer/design/DragDesign.h"

#include "DTO/book/DTOPage.h"
#include "DTO/game/DTOSwapPuzzle.h"
#include "DTO/game/DTOSwapPuzzlePiece.h"
#include "DTO/util/PMEventController.h"
#include "DTO/widget/DTOVolumeButton.h"
#include "Viewer/plain/ItemGroup.h"

#include <cmath>

namespace pagemoor {

namespace {

constexpr int frontDepth = 1000;

/// Adapts the position and size of a group after an item inside it was dragged, so that the group covers
/// exactly the area of its items again. The positions inside the group are corrected, so no item moves
/// visibly.
void updateGroupAfterDrag(ItemGroup& group) {
    const Point corner = group.getContentRect().origin, seen = group.getTransformToParent()(corner);
    for (PageItem* item : group.getOrderedItems()) {
        if (!item) continue;
        // The track on which the reader moves a volume knob must move together with the knob.
        auto knob = item->getDTOAs<DTOVolumeButton>();
        const float low = knob ? knob->getLowXLimit() : 0, high = knob ? knob->getHighXLimit() : 0;
        const int before = item->getDTO()->getPositionX();
        design::moveItemAndRecord(*item, Point() - corner);
        if (!knob) continue;
        auto moved = [way = float(knob->getPositionX() - before)](float limit) {
            return limit == Limits::noLimitValue ? limit : limit + way;
        };
        knob->setLowXLimit(moved(low));
        knob->setHighXLimit(moved(high));
    }
    group.resetLayout();
    design::moveItemAndRecord(group, seen - group.getTransformToParent()({0, 0}));
    auto record = group.getDTOAs<DTOItemGroup>();
    record->setContentWidth(group.getContentSize().width);
    record->setContentHeight(group.getContentSize().height);
}

/// Copies the positions of the pieces to "Pieces Positions", because this key replaces the positions of the
/// pieces when the book is opened.
void updatePiecesPositions(DTOSwapPuzzle& puzzle) {
    Points positions = puzzle.getPiecesPositions();
    const auto pieces = puzzle.getPieces();
    for (std::size_t i = 0; i < std::min(positions.size(), pieces.size()); ++i)
        positions[i] = {float(pieces[i]->getPositionX()), float(pieces[i]->getPositionY())};
    puzzle.setPiecesPositions(positions);
}

} // namespace

void design::moveItemAndRecord(PageItem& item, Point offset) {
    item.setPosition(item.getPosition() + offset);
    DTOPageItem& record = *item.getDTO();
    record.setPositionX(record.getPositionX() + int(std::lround(offset.x)));
    record.setPositionY(record.getPositionY() + int(std::lround(offset.y)));
    if (auto* puzzle = dynamic_cast<DTOSwapPuzzle*>(record.getParentDTO())) updatePiecesPositions(*puzzle);
    if (auto* page = record.getPage()) page->setNeedToBeSaved(true);
}

void design::changeDTOAnchorMaintainingPosition(PageItem& item, Point anchor) {
    const Size size = item.getContentSize();
    const Point place = item.getTransformToParent()({anchor.x * size.width, anchor.y * size.height});
    item.setAnchorPoint(anchor);
    item.getDTO()->setAnchorX(anchor.x);
    item.getDTO()->setAnchorY(anchor.y);
    moveItemAndRecord(item, place - item.getPosition());
}

DragDesign::DragDesign(PageItem& owner) : Drag(owner, make<DTODrag>()) {}

void DragDesign::reorderOwner(int z) { owner.getParent()->reorderChild(owner, z); }

void DragDesign::onTouchBegan(const engine::Touch& touch) {
    depthBeforeDrag = owner.getDepth();
    positionBeforeDrag = owner.getPosition();
    reorderOwner(frontDepth);
    Drag::onTouchBegan(touch);
}

/// Converts the touch to the coordinates of the parent, because the parent may be scaled or rotated.
void DragDesign::onTouchMoved(const engine::Touch& touch) {
    const engine::Node& space = *owner.getParent();
    owner.setPosition(owner.getPosition() + space.convertToNodeSpace(touch.getLocation()) -
                      space.convertToNodeSpace(touch.getPreviousLocation()));
    PMEventController::EmitDraged(getReportedPosition().x, getReportedPosition().y);
}

void DragDesign::onTouchEnded(const engine::Touch& touch) {
    OnTouchMove::onTouchEnded(touch);
    reorderOwner(depthBeforeDrag);
    if (const Point offset = owner.getPosition() - positionBeforeDrag; offset != Point())
        saveDragResult(offset);
}

void DragDesign::saveDragResult(Point offset) {
    owner.setPosition(positionBeforeDrag);
    design::moveItemAndRecord(owner, offset);
    for (auto* group = dynamic_cast<ItemGroup*>(owner.getParent());
         group && !dynamic_cast<ClippingArea*>(group); group = dynamic_cast<ItemGroup*>(group->getParent()))
        updateGroupAfterDrag(*group);
    PMEventController::EmitPageItemModified(owner.getDTO());
}

void DragAnchorPoint::reorderOwner(int z) {
    if (auto* item = getMarkedItem(); item && item->getParent()) item->getParent()->reorderChild(*item, z);
}

Point DragAnchorPoint::getReportedPosition() const {
    auto* item = getMarkedItem();
    const Size size = item ? item->getContentSize() : Size();
    return size.isEmpty() ? Point()
                          : Point{owner.getPosition().x / size.width, owner.getPosition().y / size.height};
}

void DragAnchorPoint::saveDragResult(Point) {
    auto* item = getMarkedItem();
    if (!item || item->getContentSize().isEmpty()) return;
    design::changeDTOAnchorMaintainingPosition(*item, getReportedPosition());
    PMEventController::EmitPageItemModified(item->getDTO());
}

} // namespace pagemoor
