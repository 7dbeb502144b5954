#pragma once

#include "DTO/game/DTOChangeRadiusButton.h"
#include "DTO/game/DTOColorByLine.h"
#include "DTO/game/DTOColorByLineRegion.h"
#include "DTO/game/DTOEraserButton.h"
#include "DTO/motion/DTOColorByLinePaint.h"
#include "Viewer/game/ColorByArea.h"
#include "Viewer/scroll/SlidingSprite.h"
#include "Viewer/touch/Paint.h"

namespace pagemoor {

class ColorByLine;

/// Whatever a size can be chosen for.
class IResizable {
public:
    virtual ~IResizable() = default;
    virtual void setFactor(float factor) = 0;
};

/// The paper.
class ColorByLineRegion : public Sprite {
public:
    ColorByLineRegion(Page& page, Ptr<DTOColorByLineRegion> dto, ColorByLine& game);

    ColorByLine& getGame() const { return game; }
    /// Each stroke counts as a touch, wherever it ends.
    void onTouchEnded(Point) override { runMainAction(); }

private:
    ColorByLine& game;
};

/// A finger on the paper is the chosen pencil. White and clear pencils rub out, with a size of their own. A
/// stroke keeps the colour and the size with which it began.
class ColorByLinePaint : public Paint {
public:
    ColorByLinePaint(PageItem& owner, const Ptr<DTOColorByLinePaint>& description);

    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    /// Rubs out all that lies between two points, over the whole height of the paper.
    void wipe(Point from, Point to);

protected:
    bool assureTextureIsAssigned() override { return hasPencil && Paint::assureTextureIsAssigned(); }

private:
    /// Null, with a message, when the owner is no paper of a game.
    ColorByLine* getColorByLine() const;

    float brushRadius, eraseRadius;
    bool hasPencil = false;
};

/// Makes the pencils thicker or thinner.
class ChangeRadiusButton : public BaseButton {
public:
    ChangeRadiusButton(Page& page, Ptr<DTOChangeRadiusButton> dto, IResizable& game)
        : BaseButton(page, dto), game(game), factor(dto->getMultiplicationFactor()) {}

    bool pageitemOnTouchBegan(Point point) override;

private:
    IResizable& game;
    float factor;
};

/// Dragged across the paper, it leaves it white.
class EraserButton : public SlidingSprite {
public:
    EraserButton(Page& page, Ptr<DTOEraserButton> dto, ColorByLine& game);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point) override { runMainAction(); }

private:
    ColorByLine& game;
    Point finger; ///< in the space of the game
};

/// A picture to colour with strokes.
class ColorByLine : public ColorByArea, public IResizable {
public:
    ColorByLine(Page& page, Ptr<DTOColorByLine> dto);

    float getFactor() const { return factor; }
    void setFactor(float f) override { factor = f; }
    /// Null when the game has no paper.
    ColorByLinePaint* getPaint() const;

private:
    Ptr<ColorByLineRegion> region;
    float factor = 1;
};

} // namespace pagemoor
