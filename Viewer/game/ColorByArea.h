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

/// Lies in a box with others, and looks out of it while it is the chosen one.
class Pencil : public Sprite {
public:
    Pencil(Page& page, Ptr<DTOPencil> dto, ColorByArea& game);

    Color4 getPencilColor() const { return pencilColor; }
    /// From wherever it is on its way to.
    void slideBy(float way, float duration);
    void slideTo(float x, float duration);
    /// False for the chosen one: that touch goes to what lies below.
    bool pageitemOnTouchBegan(Point point) override;

private:
    ColorByArea& game;
    Color4 pencilColor;
    Ptr<engine::Action> slide;
    float goal = 0;
};

/// Takes the chosen colour when it is touched.
class Area : public Sprite {
public:
    Area(Page& page, Ptr<DTOArea> dto, ColorByArea& game);

    void tint(Color4 color);
    bool pageitemOnTouchBegan(Point point) override;

private:
    ColorByArea& game;
};

/// Shows the next box of pencils.
class ChangePencilButton : public BaseButton {
public:
    ChangePencilButton(Page& page, Ptr<DTOChangePencilButton> dto, ColorByArea& game)
        : BaseButton(page, dto), game(game) {}

    bool pageitemOnTouchBegan(Point point) override;

private:
    ColorByArea& game;
};

/// A picture to colour: one finger chooses a pencil, the next one gives its colour to an area. There is no
/// end, and nothing is right or wrong.
class ColorByArea : public PageItemContainer {
public:
    ColorByArea(Page& page, Ptr<DTOColorByArea> dto);

    /// What areas are coloured with.
    virtual std::optional<Color4> getCurrentColor() const;
    /// False when it is chosen already.
    bool choose(Pencil& pencil);
    void changePencils();
    void pencilClicked() { runActionById(actionWhenPencilClicked); }
    void playPaintSound() const { paintSound.play(); }

protected:
    enum class Areas { BelowPencils, AbovePencils };
    ColorByArea(Page& page, Ptr<DTOColorByArea> dto, Areas areas);

    GameSound paintSound, changeSound;

private:
    void addAreas(const DTOColorByArea& description);
    void addPencils(const DTOColorByArea& description);

    std::string actionWhenPencilClicked;
    std::vector<Ptr<Pencil>> pencils;
    Ptr<Pencil> currentPencil;
    int initialPencilIndex, pencilsPerBox, box = 0;
};

} // namespace pagemoor
