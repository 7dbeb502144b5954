#pragma once

#include "DTO/game/DTOArea.h"
#include "DTO/game/DTOChangePencilButton.h"
#include "DTO/game/DTOColorByArea.h"
#include "DTO/game/DTOPencil.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class ColorByArea;

/// A pencil in a box of pencils. The selected pencil is moved out of the box a little.
class Pencil : public Sprite {
public:
    Pencil(Page& page, Ptr<DTOPencil> record, ColorByArea& game);

    Color4 getPencilColor() const { return pencilColor; }
    /// Moves the pencil horizontally by an offset. If the pencil is still moving, the offset is added to its
    /// target position.
    void slideBy(float offset, float duration);
    void slideTo(float x, float duration);
    /// Returns false if the pencil is already selected. The items below the pencil then receive the touch.
    bool pageitemOnTouchBegan(Point point) override;

private:
    ColorByArea& game;
    Color4 pencilColor;
    Ptr<engine::Action> slideAction;
    float targetX = 0;
};

/// An area that gets the selected colour when the reader touches it.
class Area : public Sprite {
public:
    Area(Page& page, Ptr<DTOArea> record, ColorByArea& game);

    void tint(Color4 color);
    bool pageitemOnTouchBegan(Point point) override;

private:
    ColorByArea& game;
};

/// A button that shows the next box of pencils.
class ChangePencilButton : public BaseButton {
public:
    ChangePencilButton(Page& page, Ptr<DTOChangePencilButton> record, ColorByArea& game)
        : BaseButton(page, record), game(game) {}

    bool pageitemOnTouchBegan(Point point) override;

private:
    ColorByArea& game;
};

/// A picture that the reader colours: the reader touches a pencil, and then an area. The game has no end,
/// because an area accepts every colour.
class ColorByArea : public PageItemContainer {
public:
    ColorByArea(Page& page, Ptr<DTOColorByArea> record);

    /// Returns the selected colour, or no value if no pencil is selected.
    virtual std::optional<Color4> getCurrentColor() const;
    /// Selects a pencil. Returns false if it is already selected.
    bool selectPencil(Pencil& pencil);
    void changePencils();
    void pencilClicked() { runActionById(actionWhenPencilClicked); }
    void playPaintSound() const { paintSound.play(); }

protected:
    /// Whether the areas are drawn behind or in front of the pencils.
    enum class AreaOrder { BelowPencils, AbovePencils };
    ColorByArea(Page& page, Ptr<DTOColorByArea> record, AreaOrder areas);

    GameSound paintSound, pencilChangeSound;

private:
    void addAreas(const DTOColorByArea& record);
    void addPencils(const DTOColorByArea& record);

    std::string actionWhenPencilClicked;
    std::vector<Ptr<Pencil>> pencils;
    Ptr<Pencil> currentPencil;
    int initialPencilIndex, pencilsPerBox, currentPencilBoxIndex = 0;
};

} // namespace pagemoor
