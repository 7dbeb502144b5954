#include "Viewer/game/ColorByLine.h"

#include "DTO/util/AssertError.h"
#include "Viewer/item/InteractivityDelegate.h"
#include "utility/Log.h"

namespace pagemoor {

namespace {

/// Adds the settings that are necessary for drawing: a mutable texture and a touch behaviour.
Ptr<DTOColorByLineRegion> makePaintable(Ptr<DTOColorByLineRegion> record) {
    record->setHasMutableTexture(true);
    if (!record->getDtoTouchMove()) record->setDtoTouchMove(make<DTOColorByLinePaint>());
    return record;
}

} // namespace

ColorByLineRegion::ColorByLineRegion(Page& page, Ptr<DTOColorByLineRegion> record, ColorByLine& game)
    : Sprite(page, makePaintable(record)), game(game) {
    shapeWithoutDTO();
}

// --- The pencil

ColorByLinePaint::ColorByLinePaint(PageItem& owner, const Ptr<DTOColorByLinePaint>& record)
    : Paint(owner, record), brushRadius(radius), eraseRadius(record->getEraseRadius()) {}

ColorByLine* ColorByLinePaint::getColorByLine() const {
    if (auto* region = dynamic_cast<ColorByLineRegion*>(&owner)) return &region->getGame();
    showAssertError("Viewer/pm/book/page/item/ColorByLine/ColorByLinePaint", "getColorByLine", 40,
                    "\"Color By Line Paint\" has no effect on this item. Use it only for the regions of a "
                    "\"Color By Line\"");
    return nullptr;
}

void ColorByLinePaint::pageitemOnTouchBegan(const engine::Touch& touch) {
    auto* game = getColorByLine();
    auto color = game ? game->getCurrentColor() : std::nullopt;
    pencilSelected = color.has_value();
    if (pencilSelected) {
        bool erases = color->a == 0 || *color == Color4(255, 255, 255, color->a);
        paintColor = *color;
        radius = (erases ? eraseRadius : brushRadius) * game->getFactor();
    }
    Paint::pageitemOnTouchBegan(touch);
}

void ColorByLinePaint::eraseBetween(Point from, Point to) {
    // Another finger may be drawing at the same time. Therefore the paint colour is restored after the
    // erasing.
    const Color4 pencil = std::exchange(paintColor, Color4());
    const bool hadPencil = std::exchange(pencilSelected, true);
    movedEraserButton(from, to, owner.getContentSize().height);
    paintColor = pencil;
    pencilSelected = hadPencil;
}

// --- Buttons

bool ChangeRadiusButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    game.setFactor(lineWidthFactor);
    return true;
}

EraserButton::EraserButton(Page& page, Ptr<DTOEraserButton> record, ColorByLine& game)
    : SlidingSprite(page, record), game(game) {
    if (getLimits().clamp(getPosition()) != getPosition())
        kiv::util::log::Log::WriteError(
            "The eraser starts outside of its limits, and jumps when a reader moves it. Correct the position "
            "of the eraser, or its \"Low X Limit\", \"High X Limit\", \"Low Y Limit\" and \"High Y Limit\"");
    shapeWithoutDTO();
}

bool EraserButton::pageitemOnTouchBegan(Point point) {
    fingerPosition = game.convertToNodeSpace(point);
    return true;
}

void EraserButton::onTouchMoved(Point point) {
    Point now = game.convertToNodeSpace(point), from = boundingBox().centre();
    translateOwner(now - std::exchange(fingerPosition, now));
    if (auto* paint = game.getPaint()) paint->eraseBetween(from, boundingBox().centre());
}

// --- The game

ColorByLine::ColorByLine(Page& page, Ptr<DTOColorByLine> record) : ColorByArea(page, record) {
    if (const auto& picture = record->getRegion())
        addItem(region = make<ColorByLineRegion>(getPage(), picture, *this));
    if (const auto& eraser = record->getEraserButton()) addItem(make<EraserButton>(getPage(), eraser, *this));
    for (const auto& button : record->getChangeRadiusButtons())
        addItem(make<ChangeRadiusButton>(getPage(), button, *this));
}

ColorByLinePaint* ColorByLine::getPaint() const {
    auto* touch = region ? region->getInteractivityDelegate() : nullptr;
    return touch ? dynamic_cast<ColorByLinePaint*>(touch->getOnTouchMove()) : nullptr;
}

} // namespace pagemoor
