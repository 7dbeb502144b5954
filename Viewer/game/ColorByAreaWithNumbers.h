#pragma once

#include "DTO/game/DTOColorByAreaWithNumbers.h"
#include "DTO/game/DTONumberColorPencil.h"
#include "Viewer/game/ColorByArea.h"

namespace pagemoor {

class ColorByAreaWithNumbers;

/// A colour with its number. The chosen one shows another picture.
class NumberColorPencil : public PageItem {
public:
    NumberColorPencil(Page& page, Ptr<DTONumberColorPencil> dto, ColorByAreaWithNumbers& game);

    Color3 getPencilColor() const { return pencilColor; }
    void highlight(bool chosen);
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override { return {sprite.get(), highlighted.get()}; }

private:
    ColorByAreaWithNumbers& game;
    Color3 pencilColor;
    Ptr<Sprite> sprite, highlighted; ///< null when missing
};

/// The areas have numbers that tell which colour they want. They take any.
class ColorByAreaWithNumbers : public ColorByArea {
public:
    ColorByAreaWithNumbers(Page& page, Ptr<DTOColorByAreaWithNumbers> dto);

    std::optional<Color4> getCurrentColor() const override;
    /// False when it is chosen already.
    bool choose(NumberColorPencil& color);

protected:
    void begin() override;

private:
    void addNumberColorPencils(const DTOColorByAreaWithNumbers& description);

    Ptr<NumberColorPencil> currentNumber; ///< null without numbers
};

} // namespace pagemoor
