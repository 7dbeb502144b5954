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
    highlight(false);
    shapeWithoutDTO();
}

void NumberColorPencil::highlight(bool chosen) {
    if (sprite) sprite->setVisible(!chosen || !highlightedSprite);
    if (highlightedSprite) highlightedSprite->setVisible(chosen || !sprite);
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
        auto color = make<NumberColorPencil>(getPage(), dto, *this);
        if (index++ == description.getInitialPencilIndex()) selectedNumber = color;
        addItem(std::move(color));
    }
}

void ColorByAreaWithNumbers::startPlayback() {
    if (selectedNumber) selectedNumber->highlight(true);
}

std::optional<Color4> ColorByAreaWithNumbers::getCurrentColor() const {
    return selectedNumber ? std::optional<Color4>(selectedNumber->getPencilColor()) : std::nullopt;
}

bool ColorByAreaWithNumbers::selectColor(NumberColorPencil& color) {
    if (selectedNumber == &color) return false;
    pencilChangeSound.play();
    if (selectedNumber) selectedNumber->highlight(false);
    selectedNumber = &color;
    color.highlight(true);
    return true;
}

} // namespace pagemoor
