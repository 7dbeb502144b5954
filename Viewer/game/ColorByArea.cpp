#include "Viewer/game/ColorByArea.h"

#include "DTO/item/DTOCalculatedShape.h"
#include "DTO/item/DTOConnectedShape.h"

#include <span>

namespace pagemoor {

namespace {

/// the x positions of pencils that are not selected; the selected pencil is at 0
constexpr float xInBox = -40, xOutsideScreen = -500;
constexpr float selectDuration = 0.2f, boxChangeDuration = 0.5f; ///< in seconds

/// Adds a shape to the record if it has none. The shape is the outline of the image, so that touches on
/// transparent parts do not colour the area.
Ptr<DTOArea> addMissingShape(Ptr<DTOArea> record) {
    if (record->getDtoShape()) return record;
    record->setDtoShape(make<DTOCalculatedShape>());
    if (record->getEdgesSet().empty()) record->calculateShape();
    return record;
}

} // namespace

// --- Pencils

Pencil::Pencil(Page& page, Ptr<DTOPencil> record, ColorByArea& game)
    : Sprite(page, record), game(game), pencilColor(record->getPencilColor()) {
    shapeWithoutDTO();
}

void Pencil::slideBy(float offset, float duration) {
    slideTo((slideAction && !slideAction->isDone() ? targetX : getPosition().x) + offset, duration);
}

void Pencil::slideTo(float x, float duration) {
    stopAction(slideAction.get());
    targetX = x;
    slideAction = runAction(engine::moveTo(duration, {x, getPosition().y}));
}

bool Pencil::pageitemOnTouchBegan(Point point) {
    Sprite::pageitemOnTouchBegan(point);
    game.pencilClicked();
    return game.selectPencil(*this);
}

// --- Areas

Area::Area(Page& page, Ptr<DTOArea> record, ColorByArea& game)
    : Sprite(page, addMissingShape(record)), game(game) {
    tint(record->getDefaultColor());
}

void Area::tint(Color4 color) { runBaseAction(engine::tintTo(0, {color.r, color.g, color.b})); }

bool Area::pageitemOnTouchBegan(Point point) {
    if (auto color = game.getCurrentColor()) tint(*color);
    game.playPaintSound();
    return Sprite::pageitemOnTouchBegan(point);
}

// --- The button

bool ChangePencilButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    setActive(false);
    game.changePencils();
    game.pencilClicked();
    scheduleOnce("activate", boxChangeDuration, [this](float) { setActive(true); });
    return true;
}

// --- The game

ColorByArea::ColorByArea(Page& page, Ptr<DTOColorByArea> record)
    : ColorByArea(page, record, AreaOrder::BelowPencils) {}

ColorByArea::ColorByArea(Page& page, Ptr<DTOColorByArea> record, AreaOrder areas)
    : PageItemContainer(page, record), paintSound(record->getPaintSound(), record->getPaintSoundVolume()),
      pencilChangeSound(record->getChangePencilSound(), record->getChangePencilSoundVolume()),
      actionWhenPencilClicked(record->getActionWhenPencilClicked()),
      initialPencilIndex(record->getInitialPencilIndex()), pencilsPerBox(record->getNumberOfPencilsOnBox()) {
    // Compatibility: the "Painting Sound" of existing books is loaded, but never played. Areas play the "On
    // Paint Sound" instead.
    PMAudioManager::sharedInstance().effects.load(record->getPaintingSound());
    if (areas == AreaOrder::BelowPencils) addAreas(*record);
    addPencils(*record);
    if (auto button = record->getChangePencilButton())
        addItem(make<ChangePencilButton>(getPage(), button, *this));
    if (areas == AreaOrder::AbovePencils) addAreas(*record);
}

void ColorByArea::addAreas(const DTOColorByArea& record) {
    for (const auto& area : record.getRegions()) addItem(make<Area>(getPage(), area, *this));
}

void ColorByArea::addPencils(const DTOColorByArea& record) {
    for (const auto& pencil : record.getPencils()) {
        pencils.push_back(make<Pencil>(getPage(), pencil, *this));
        if (int(pencils.size()) - 1 == initialPencilIndex) currentPencil = pencils.back();
        addItem(pencils.back());
    }
}

std::optional<Color4> ColorByArea::getCurrentColor() const {
    return currentPencil ? std::optional(currentPencil->getPencilColor()) : std::nullopt;
}

bool ColorByArea::selectPencil(Pencil& pencil) {
    if (currentPencil == &pencil) return false;
    pencilChangeSound.play();
    if (currentPencil) currentPencil->slideTo(xInBox, selectDuration);
    currentPencil = &pencil;
    pencil.slideBy(-xInBox, selectDuration);
    return true;
}

void ColorByArea::changePencils() {
    pencilChangeSound.play();
    // The button only exchanges full boxes. If there are too few pencils to fill the last box, the button
    // ignores this box, and its pencils stay where they are.
    int boxes = pencilsPerBox > 0 ? int(pencils.size()) / pencilsPerBox : 0;
    if (boxes == 0) return;
    auto pencilsInView = [&] {
        return std::span(pencils).subspan(std::size_t(pencilsPerBox * currentPencilBoxIndex),
                                          std::size_t(pencilsPerBox));
    };
    for (const auto& pencil : pencilsInView()) pencil->slideTo(xOutsideScreen, boxChangeDuration);
    currentPencilBoxIndex = (currentPencilBoxIndex + 1) % boxes;
    if (initialPencilIndex >= 0 && initialPencilIndex < pencilsPerBox)
        currentPencil = pencilsInView()[std::size_t(initialPencilIndex)];
    for (const auto& pencil : pencilsInView())
        pencil->slideTo(pencil == currentPencil ? 0 : xInBox, selectDuration);
}

} // namespace pagemoor
