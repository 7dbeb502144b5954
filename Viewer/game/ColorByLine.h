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

/// The interface of games in which a button can change the width of the lines.
class IResizable {
public:
    virtual ~IResizable() = default;
    virtual void setFactor(float factor) = 0;
};

/// The image on which the reader draws.
class ColorByLineRegion : public Sprite {
public:
    ColorByLineRegion(Page& page, Ptr<DTOColorByLineRegion> record, ColorByLine& game);

    ColorByLine& getGame() const { return game; }
    /// Runs the touch action after each line, even if the finger is lifted outside the image.
    void onTouchEnded(Point) override { runMainAction(); }

private:
    ColorByLine& game;
};

/// A touch behaviour that draws with the selected pencil. White and transparent pencils erase, and use the
/// "Erase Radius" instead of the radius of the brush. The colour and the radius are set when a touch begins,
/// and stay the same until the next touch.
class ColorByLinePaint : public Paint {
public:
    ColorByLinePaint(PageItem& owner, const Ptr<DTOColorByLinePaint>& record);

    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    /// Erases all columns of the image between `from` and `to`, from the upper to the lower edge.
    void eraseBetween(Point from, Point to);

protected:
    bool assureTextureIsAssigned() override { return pencilSelected && Paint::assureTextureIsAssigned(); }

private:
    /// Returns the game. If the owner is not the image of a `ColorByLine` game, reports an error and returns
    /// null.
    ColorByLine* getColorByLine() const;

    float brushRadius, eraseRadius;
    bool pencilSelected = false;
};

/// A button that makes the lines of all pencils thicker or thinner.
class ChangeRadiusButton : public BaseButton {
public:
    ChangeRadiusButton(Page& page, Ptr<DTOChangeRadiusButton> record, IResizable& game)
        : BaseButton(page, record), game(game), lineWidthFactor(record->getMultiplicationFactor()) {}

    bool pageitemOnTouchBegan(Point point) override;

private:
    IResizable& game;
    float lineWidthFactor;
};

/// An eraser that the reader drags across the image. The image becomes white behind it.
class EraserButton : public SlidingSprite {
public:
    EraserButton(Page& page, Ptr<DTOEraserButton> record, ColorByLine& game);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point) override { runMainAction(); }

private:
    ColorByLine& game;
    Point fingerPosition; ///< the last position of the finger, in coordinates of the game
};

/// A picture that the reader colours by drawing lines.
class ColorByLine : public ColorByArea, public IResizable {
public:
    ColorByLine(Page& page, Ptr<DTOColorByLine> record);

    float getFactor() const { return lineWidthFactor; }
    void setFactor(float f) override { lineWidthFactor = f; }
    /// Returns the touch behaviour that draws on the image, or null if the game has no image.
    ColorByLinePaint* getPaint() const;

private:
    Ptr<ColorByLineRegion> region;
    float lineWidthFactor = 1;
};

} // namespace pagemoor
