#pragma once

#include "DTO/game/DTOColorByAreaWithNumbers.h"
#include "DTO/game/DTONumberColorPencil.h"
#include "Viewer/game/ColorByArea.h"

namespace pagemoor {

class ColorByAreaWithNumbers;

/// A number that the reader touches to select its colour. The selected number has a highlighted image.
class NumberColorPencil : public PageItem {
public:
    NumberColorPencil(Page& page, Ptr<DTONumberColorPencil> record, ColorByAreaWithNumbers& game);

    Color3 getPencilColor() const { return pencilColor; }
    void setHighlighted(bool highlighted);
    bool pageitemOnTouchBegan(Point point) override;
    std::vector<PageItem*> getOrderedItems() override { return {sprite.get(), highlightedSprite.get()}; }

private:
    ColorByAreaWithNumbers& game;
    Color3 pencilColor;
    Ptr<Sprite> sprite, highlightedSprite; ///< null if the book defines none
};

/// A colouring game in which each area shows a number. The number suggests a colour, but the area accepts
/// every colour.
class ColorByAreaWithNumbers : public ColorByArea {
public:
    ColorByAreaWithNumbers(Page& page, Ptr<DTOColorByAreaWithNumbers> record);

    std::optional<Color4> getCurrentColor() const override;
    /// Selects the pencil with which the reader colours the areas. Returns false if the pencil is already
    /// selected.
    bool selectColor(NumberColorPencil& pencil);

protected:
    void onEnterRunningBook() override;

private:
    void addNumberColorPencils(const DTOColorByAreaWithNumbers& record);

    Ptr<NumberColorPencil> selectedNumberPencil; ///< null if no number is selected
};

} // namespace pagemoor
