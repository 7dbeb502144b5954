#include "Viewer/game/ColorByArea.h"

#include "DTO/item/DTOCalculatedShape.h"
#include "DTO/item/DTOConnectedShape.h"

#include <span>

namespace pagemoor {

namespace {

constexpr float inBox = -40, outOfView = -500;   ///< x positions; the selected pencil is at 0
constexpr float choosing = 0.2f, leaving = 0.5f; ///< durations in seconds

/// Adds a shape if the record has none. The shape is the outline of the image, so that touches on transparent
/// parts do not colour the area.
Ptr<DTOArea> withOutline(Ptr<DTOArea> description) {
    if (description->getDtoShape()) return description;
    description->setDtoShape(make<DTOCalculatedShape>());
    if (description->getEdgesSet().empty()) description->calculateShape();
    return description;
}

} // namespace

// --- Pencils

Pencil::Pencil(Page& page, Ptr<DTOPencil> description, ColorByArea& game)
    : Sprite(page, description), game(game), pencilColor(description->getPencilColor()) {
    shapeWithoutDTO();
}

void Pencil::slideBy(float way, float duration) {
    slideTo((slide && !slide->isDone() ? goal : getPosition().x) + way, duration);
}

void Pencil::slideTo(float x, float duration) {
    stopAction(slide.get());
    goal = x;
    slide = runAction(engine::moveTo(duration, {x, getPosition().y}));
}

bool Pencil::pageitemOnTouchBegan(Point point) {
    Sprite::pageitemOnTouchBegan(point);
    game.pencilClicked();
    return game.choose(*this);
}

// --- Areas

Area::Area(Page& page, Ptr<DTOArea> description, ColorByArea& game)
    : Sprite(page, withOutline(description)), game(game) {
    tint(description->getDefaultColor());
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
    scheduleOnce("activate", leaving, [this](float) { setActive(true); });
    return true;
}

// --- The game

ColorByArea::ColorByArea(Page& page, Ptr<DTOColorByArea> description)
    : ColorByArea(page, description, Areas::BelowPencils) {}

ColorByArea::ColorByArea(Page& page, Ptr<DTOColorByArea> description, Areas areas)
    : PageItemContainer(page, description),
      paintSound(description->getPaintSound(), description->getPaintSoundVolume()),
      changeSound(description->getChangePencilSound(), description->getChangePencilSoundVolume()),
      actionWhenPencilClicked(description->getActionWhenPencilClicked()),
      initialPencilIndex(description->getInitialPencilIndex()),
      pencilsPerBox(description->getNumberOfPencilsOnBox()) {
    // Compatibility: existing books define this sound, but it is never played.
    PMAudioManager::sharedInstance().effects.load(description->getPaintingSound());
    if (areas == Areas::BelowPencils) addAreas(*description);
    addPencils(*description);
    if (auto button = description->getChangePencilButton())
        adopt(make<ChangePencilButton>(getPage(), button, *this));
    if (areas == Areas::AbovePencils) addAreas(*description);
}

void ColorByArea::addAreas(const DTOColorByArea& description) {
    for (const auto& area : description.getRegions()) adopt(make<Area>(getPage(), area, *this));
}

void ColorByArea::addPencils(const DTOColorByArea& description) {
    for (const auto& pencil : description.getPencils()) {
        pencils.push_back(make<Pencil>(getPage(), pencil, *this));
        if (int(pencils.size()) - 1 == initialPencilIndex) currentPencil = pencils.back();
        adopt(pencils.back());
    }
}

std::optional<Color4> ColorByArea::getCurrentColor() const {
    return currentPencil ? std::optional(currentPencil->getPencilColor()) : std::nullopt;
}

bool ColorByArea::choose(Pencil& pencil) {
    if (currentPencil == &pencil) return false;
    changeSound.play();
    if (currentPencil) currentPencil->slideTo(inBox, choosing);
    currentPencil = &pencil;
    pencil.slideBy(-inBox, choosing);
    return true;
}

void ColorByArea::changePencils() {
    changeSound.play();
    // If the last pencils do not fill a whole box, they are never moved.
    int boxes = pencilsPerBox > 0 ? int(pencils.size()) / pencilsPerBox : 0;
    if (boxes == 0) return;
    auto pencilsInView = [&] {
        return std::span(pencils).subspan(std::size_t(pencilsPerBox * box), std::size_t(pencilsPerBox));
    };
    for (const auto& pencil : pencilsInView()) pencil->slideTo(outOfView, leaving);
    box = (box + 1) % boxes;
    if (initialPencilIndex >= 0 && initialPencilIndex < pencilsPerBox)
        currentPencil = pencilsInView()[std::size_t(initialPencilIndex)];
    for (const auto& pencil : pencilsInView()) pencil->slideTo(pencil == currentPencil ? 0 : inBox, choosing);
}

} // namespace pagemoor
