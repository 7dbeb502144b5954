#include "Viewer/game/ColorByAreaWithNumbers.h"

namespace pagemoor {

// --- A number

NumberColorPencil::NumberColorPencil(Page& page, Ptr<DTONumberColorPencil> record,
                                     ColorByAreaWithNumbers& game)
    : PageItem(page, record), game(game), pencilColor(record->getPencilColor()) {
    if (const auto& image = record->getSprite()) sprite = make<Sprite>(getPage(), image);
    if (const auto& image = record->getSpriteHighlight()) highlightedSprite = make<Sprite>(getPage(), image);
    if (const auto& shown = sprite ? sprite : highlightedSprite) setContentSize(shown->getContentSize());
    Point middle{getContentSize().width / 2, getContentSize().height / 2};
    for (const auto& image : {sprite, highlightedSprite}) {
        if (!image) continue;
        image->setPosition(middle);
        image->setShape(nullptr); // otherwise the image would receive the touches for the number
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

ColorByAreaWithNumbers::ColorByAreaWithNumbers(Page& page, Ptr<DTOColorByAreaWithNumbers> record)
    : ColorByArea(page, record, AreaOrder::AbovePencils) {
    addNumberColorPencils(*record);
}

void ColorByAreaWithNumbers::addNumberColorPencils(const DTOColorByAreaWithNumbers& record) {
    int index = 0;
    for (const auto& pencilRecord : record.getNumberColors()) {
        auto pencil = make<NumberColorPencil>(getPage(), pencilRecord, *this);
        if (index++ == record.getInitialPencilIndex()) selectedNumberPencil = pencil;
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
