#include "Viewer/game/ColorByAreaWithNumbers.h"

namespace pagemoor {

// --- A number

NumberColorPencil::NumberColorPencil(Page& page, Ptr<DTONumberColorPencil> description,
                                     ColorByAreaWithNumbers& game)
    : PageItem(page, description), game(game), pencilColor(description->getPencilColor()) {
    if (const auto& dto = description->getSprite()) sprite = make<Sprite>(getPage(), dto);
    if (const auto& dto = description->getSpriteHighlight()) highlightedSprite = make<Sprite>(getPage(), dto);
    if (const auto& shown = sprite ? sprite : highlightedSprite) setContentSize(shown->getContentSize());
    Point middle{getContentSize().width / 2, getContentSize().height / 2};
    for (const auto& image : {sprite, highlightedSprite}) {
        if (!image) continue;
        image->setPosition(middle);
        addChild(image);
    }
    setHighlighted(false);
    shapeWithoutDTO();
}

void NumberColorPencil::setHighlighted(bool highlighted) {
    if (sprite) sprite->setVisible(!highlighted || !highlightedSprite);
    if (highlightedSprite) highlightedSprite->setVisible(highlighted || !sprite);
}

bool NumberColorPencil::pageitemOnTouchBegan(Point) {
    game.pencilClicked();
    return game.selectColor(*this);
}

// --- The game

ColorByAreaWithNumbers::ColorByAreaWithNumbers(Page& page, Ptr<DTOColorByAreaWithNumbers> description)
    : ColorByArea(page, description, AreaOrder::AbovePencils) {
    addNumberColorPencils(*description);
}

void ColorByAreaWithNumbers::addNumberColorPencils(const DTOColorByAreaWithNumbers& description) {
    int index = 0;
    for (const auto& dto : description.getNumberColors()) {
        auto pencil = make<NumberColorPencil>(getPage(), dto, *this);
        if (index++ == description.getInitialPencilIndex()) selectedNumberPencil = pencil;
        addItem(std::move(pencil));
    }
}

void ColorByAreaWithNumbers::onEnterRunningBook() {
    if (selectedNumberPencil) selectedNumberPencil->setHighlighted(true);
}

std::optional<Color4> ColorByAreaWithNumbers::getCurrentColor() const {
    return selectedNumberPencil ? std::optional<Color4>(selectedNumberPencil->getPencilColor())
                                : std::nullopt;
}

bool ColorByAreaWithNumbers::selectColor(NumberColorPencil& pencil) {
    if (selectedNumberPencil == &pencil) return false;
    pencilChangeSound.play();
    if (selectedNumberPencil) selectedNumberPencil->setHighlighted(false);
    selectedNumberPencil = &pencil;
    pencil.setHighlighted(true);
    return true;
}

} // namespace pagemoor
