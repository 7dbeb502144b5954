#include "Viewer/game/ColorByAreaWithNumbers.h"

namespace pagemoor {

// --- A number

NumberColorPencil::NumberColorPencil(Page& page, Ptr<DTONumberColorPencil> description,
                                     ColorByAreaWithNumbers& game)
    : PageItem(page, description), game(game), pencilColor(description->getPencilColor()) {
    if (const auto& dto = description->getSprite()) sprite = make<Sprite>(getPage(), dto);
    if (const auto& dto = description->getSpriteHighlight()) highlighted = make<Sprite>(getPage(), dto);
    if (const auto& shown = sprite ? sprite : highlighted) setContentSize(shown->getContentSize());
    Point middle{getContentSize().width / 2, getContentSize().height / 2};
    for (const auto& image : {sprite, highlighted}) {
        if (!image) continue;
        image->setPosition(middle);
        addChild(image);
    }
    highlight(false);
    shapeWithoutDTO();
}

void NumberColorPencil::highlight(bool chosen) {
    if (sprite) sprite->setVisible(!chosen || !highlighted);
    if (highlighted) highlighted->setVisible(chosen || !sprite);
}

bool NumberColorPencil::pageitemOnTouchBegan(Point) {
    game.pencilClicked();
    return game.choose(*this);
}

// --- The game

ColorByAreaWithNumbers::ColorByAreaWithNumbers(Page& page, Ptr<DTOColorByAreaWithNumbers> description)
    : ColorByArea(page, description, Areas::AbovePencils) {
    addNumberColorPencils(*description);
}

void ColorByAreaWithNumbers::addNumberColorPencils(const DTOColorByAreaWithNumbers& description) {
    int index = 0;
    for (const auto& dto : description.getNumberColors()) {
        auto color = make<NumberColorPencil>(getPage(), dto, *this);
        if (index++ == description.getInitialPencilIndex()) currentNumber = color;
        adopt(std::move(color));
    }
}

void ColorByAreaWithNumbers::begin() {
    if (currentNumber) currentNumber->highlight(true);
}

std::optional<Color4> ColorByAreaWithNumbers::getCurrentColor() const {
    return currentNumber ? std::optional<Color4>(currentNumber->getPencilColor()) : std::nullopt;
}

bool ColorByAreaWithNumbers::choose(NumberColorPencil& color) {
    if (currentNumber == &color) return false;
    changeSound.play();
    if (currentNumber) currentNumber->highlight(false);
    currentNumber = &color;
    color.highlight(true);
    return true;
}

} // namespace pagemoor
